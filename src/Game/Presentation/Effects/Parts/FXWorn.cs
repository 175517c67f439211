/*
 * Playing puts an instance last in one list shared by all owners, stopping or destroying removes
 * it, and both then refresh what its owner shows.
 */
namespace Ironvale.Game;

/// <summary>Shows what a spell leaves around a unit only while no later spell leaves something there.</summary>
public sealed class FXWorn : FXInterface
{
    /// <summary>Newest last.</summary>
    private static readonly List<FXWorn> s_Worn = [];

    private EngineObject? m_Owner;

    static FXWorn() => Host.OnReset(s_Worn.Clear);

    protected override void OnPlay(EngineObject? owner)
    {
        // Listed twice after a replay, it would be shown by its newer entry and hidden again by
        // its older one.
        s_Worn.Remove(this);
        m_Owner = owner;
        s_Worn.Add(this);
        ShowNewest(owner);
    }

    protected override void OnStop(bool kill) => TakeOff();

    protected override void WhenDestroyed() => TakeOff();

    private void TakeOff()
    {
        // Destruction after a stop finds nothing to remove, so it changes nothing.
        if (s_Worn.Remove(this))
            ShowNewest(m_Owner);
    }

    private static void ShowNewest(EngineObject? owner)
    {
        bool isNewest = true;
        // Of A, B and C on one owner, only C shows; once C goes, B does.
        for (int i = s_Worn.Count - 1; i >= 0; i--)
        {
            if (s_Worn[i].m_Owner != owner)
                continue;
            s_Worn[i].Transform.Child(0).Object.Active = isNewest;
            isNewest = false;
        }
    }
}
