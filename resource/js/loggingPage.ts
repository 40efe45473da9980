// The same with the publisher's logger, which reports from the start.
import './base';
import './logger/index';
import './index/index';
