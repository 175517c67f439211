namespace Ironvale.Game;

/// <summary>Base class for the managers of tips, missions and achievements, whose progress is stored on the server.</summary>
public abstract class AchievableManager : BaseLoadingBehaviour
{
    private static readonly List<AchievableManager> s_Managers = [];

    static AchievableManager() => Host.OnReset(s_Managers.Clear);

    /// <summary>The order in which managers receive a list: tips, missions, achievements.</summary>
    protected abstract int Turn { get; }

    /// <summary>Claims that the server hasn't answered yet. A list that was requested before them must not offer their rewards again.</summary>
    protected HashSet<string> PendingClaims { get; } = [];

    /// <summary>Hands a list to each manager in turn; false as soon as one rejects it.</summary>
    public static bool UpdateAchievables(GetAchievableListResponse? list, string claimedID)
    {
        s_Managers.ForEach(manager => manager.PendingClaims.Remove(claimedID));
        return s_Managers.All(manager => manager.OnServerResponse(list, claimedID));
    }

    protected abstract bool OnServerResponse(GetAchievableListResponse? list, string claimedID);

    protected override void WhenCreated()
    {
        s_Managers.Add(this);
        s_Managers.Sort(static (a, b) => a.Turn.CompareTo(b.Turn));
    }

    protected override void WhenDestroyed()
    {
        s_Managers.Remove(this);
        base.WhenDestroyed();
    }
}
