namespace Ironvale.Messages;

public class CardUpdate
{
    public string coreid = "";
    public int level;
    public int rank;
    public int amount;
    public long injuredTime;
    public int injuryState;
    public int charges;

    public override string ToString() => $"{coreid}{level}";
}
