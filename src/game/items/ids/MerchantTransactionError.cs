/*
 * Reasons why a sale to a merchant or a purchase from one fails; Null is the default, and 9 and 10
 * tell a missing owner record from one that is no merchant.
 */
namespace Cindervale;

public enum MerchantTransactionError : byte
{
    Null = 0,
    PlayerCreatureNotFound = 1,
    PlayerNotFound = 2,
    InvalidSender = 3,
    ItemNotFound = 4,
    MerchantNotFound = 5,
    ItemCantBeSoldByPlayer = 6,
    SellToMerchant_MethodFailure = 7,
    PurchaseFromMerchant_MethodFailure = 8,
    ItemCantBePurchasedByPlayer_ItemParentCreatureStructIsNull = 9,
    ItemCantBePurchasedByPlayer_ItemParentCreatureStructIsNotMerchant = 10,
}
