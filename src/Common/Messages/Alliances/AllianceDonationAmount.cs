/*
 * Pairs an id with an amount for AllianceDonationLogs.amounts.
 */
namespace Ironvale.Messages;

public class AllianceDonationAmount
{
    public int id;
    public int amount;
}
