// Node has the fetch and the forms of a browser. Tests give pictures as "data:" addresses.
export { appendFile } from '../formFile.web';
