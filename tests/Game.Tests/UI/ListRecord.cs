/*
 * Supplies a numbered list entry that names ListRow as its row type.
 */
namespace Ironvale.Game.Tests;

public class ListRecord(int number) : ScrollBox2DataSource
{
    public int Number => number;

    public Type ListItemType => typeof(ListRow);
}
