/*
 * Carries the bodies of the order and store calls: the records ending in Call are what clients
 * send, with nullable strings because a field may be missing, and the others are the data that
 * OrderService puts in its replies.
 */
namespace Zelk.Server.Features.Purchases;

// The names of these members, in camel case, are the keys that clients know.

internal sealed record CreateOrderCall(string? Userid, string? Productid, int Shopitemid, string? Rechargetoken);

internal sealed record CreatedOrder(string Orderid);

internal sealed record CheckOrderCall(string? Orderid, string? Rechargetoken);

internal sealed record CheckedOrder(string Orderstate);

internal sealed record FailOrderCall(string? Userid, string? Orderid, string? Describe, string? Rechargetoken);

internal sealed record VerifyReceiptCall(string? Orderid, string? Userid, string? Receipt, string? Rechargetoken);

internal sealed record VerifiedReceipt(string Userid, string Orderid);

internal sealed record PayCall(string? Orderid, string? Rechargetoken);

internal sealed record Receipt(string Orderid, string Text);
