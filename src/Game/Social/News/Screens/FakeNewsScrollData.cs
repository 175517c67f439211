namespace Ironvale.Game;

/// <summary>The last entry of the news list, which holds the links to the game's community pages.</summary>
public sealed class FakeNewsScrollData : ScrollBox2DataSource
{
    public Type ListItemType => typeof(NewsSocialButtons);
}
