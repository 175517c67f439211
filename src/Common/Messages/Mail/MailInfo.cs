namespace Ironvale.Messages;

/// <summary>A card or an item that a mail grants.</summary>
public class MailInfo
{
    public int Level;
    public int Amount;
    public int charges;
    public int rank;
    public int injuredTime;
    public string? Rarity;
    public string? CoreID;
}
