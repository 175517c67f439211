namespace Ironvale.Game.Tests.UI;

public class ListRecord(int number) : ScrollBox2DataSource
{
    public int Number => number;

    public Type ListItemType => typeof(ListRow);
}
