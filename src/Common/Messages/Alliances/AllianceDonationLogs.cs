/*
 * Groups donations and amounts as the donation part of AllianceLogResponse.
 */
namespace Ironvale.Messages;

public class AllianceDonationLogs
{
    public int my24hrDonations;
    public AllianceDonationRequest[]? donations;
    public AllianceDonationAmount[]? amounts;
}
