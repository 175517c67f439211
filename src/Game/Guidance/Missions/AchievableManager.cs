namespace Ironvale.Game;

/// <summary>Base of the managers of tips, missions and achievements, whose progress the server keeps.</summary>
public abstract class AchievableManager : BaseLoadingBehaviour
{
    private static readonly List<AchievableManager> s_Managers = [];

    static AchievableManager() => Host.OnReset(s_Managers.Clear);

    /// <summary>Their turn when a list comes: tips, missions, achievements.</summary>
    protected abstract int Turn { get; }

    /// <summary>Hands a list to each manager in turn; false as soon as one rejects it.</summary>
    public static bool UpdateAchievables(ServerInterface.GetAchievableListResponse? list, string claimedID) =>
        s_Managers.All(manager => manager.OnServerResponse(list, claimedID));

    protected abstract bool OnServerResponse(ServerInterface.GetAchievableListResponse? list, string claimedID);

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
