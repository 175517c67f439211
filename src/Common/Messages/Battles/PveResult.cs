namespace Ironvale.Messages;

public class PveResult : BattleResult
{
    public string node = "";
}
