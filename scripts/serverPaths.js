/** What the server answers itself. Every other path opens the browser app. */
module.exports =
  /^\/(api|oauth|inbox|sign-in-provider|payment-page|paypal|pictures|reports|remote-config\.json|advertisement-page|web-site|account\/delete|test)\b/;
