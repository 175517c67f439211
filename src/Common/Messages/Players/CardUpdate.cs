namespace Ironvale.Messages;

/// <summary>A card or an item of the player.</summary>
public class CardUpdate
{
    public string coreid = "";
    public int level;

    /// <summary>Items have none, like all that follows the amount.</summary>
    public int? rank;
    public int amount;
    public long? injuredTime;
    public int? injuryState;
    public int? charges;

    public override string ToString() => $"{coreid}{level}";
}
