// All that the page needs before the load queue brings the game.
import './base';
import './index/index';
