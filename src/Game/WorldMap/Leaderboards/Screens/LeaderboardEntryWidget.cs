/*
 * Checks that a recycled row received an entry of its own type, and passes it to the subclass
 * through OnSetup.
 */
namespace Ironvale.Game.UI;

/// <summary>Base class for the recycled rows of leaderboards.</summary>
public abstract class LeaderboardEntryWidget<T> : Behaviour, ScrollBox2ListItem<ScrollBox2DataSource>
    where T : class, ILeaderboardEntry
{
    public T? Data { get; private set; }

    public virtual void Setup(ScrollBox2DataSource? data)
    {
        // Set before OnSetup, so overrides and click handlers can read it.
        Data = data as T;
        if (Data == null)
            Log.Error($"Could not cast data source, expected {typeof(T).Name}, received {data?.GetType().Name}");
        else
            OnSetup(Data);
    }

    protected abstract void OnSetup(T entry);
}
