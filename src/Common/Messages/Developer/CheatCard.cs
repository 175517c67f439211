namespace Ironvale.Messages;

public class CheatCard(string name, int count, int cardLevel)
{
    public string coreid = name;
    public int amount = count;
    public int level = cardLevel;
}
