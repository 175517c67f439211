/*
 * Keeps the last record passed to Setup; Data is null before that.
 */
namespace Ironvale.Game.Tests;

/// <summary>Remembers what it shows.</summary>
public sealed class ListRow : Behaviour, ScrollBox2ListItem<ListRecord>
{
    public ListRecord? Data { get; private set; }

    public void Setup(ListRecord data) => Data = data;
}
