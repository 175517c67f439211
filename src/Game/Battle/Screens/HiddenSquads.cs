namespace Ironvale.Game.UI;

/// <summary>Points from the edge of the view to squads that the player can't see: behind a panel, or outside the window.</summary>
public sealed class HiddenSquads
{
    /// <summary>
    /// For so many seconds a squad must have been unseen, as the view follows the fight and often shows it at once. The arrow goes when it is seen
    /// again, as it would cover it.
    /// </summary>
    private const float PATIENCE = .8f;

    /// <summary>The fraction of a figure without which players overlook it, and the one up to which an arrow to it stays.</summary>
    private const float PARTLY_HIDDEN = .35f, HARDLY_HIDDEN = .2f;

    /// <summary>For how long each squad has been unseen.</summary>
    private readonly Dictionary<UnitSpawningPanel, float> m_Seconds = [];

    /// <summary>No more squads are pointed to at once than there are of these.</summary>
    [Authored] private SquadPointer[] m_Pointers = [];

    /// <summary>Call it every frame.</summary>
    /// <param name="hand">The cards.</param>
    /// <param name="beacon">Already points to a squad.</param>
    public void Update(APBasePanel?[] hand, SquadBeacon beacon)
    {
        if (TopDownCameraManager.GetMainCamera() is not { } camera)
            return;
        foreach (APBasePanel? panel in hand)
        {
            if (panel is not UnitSpawningPanel card)
                continue;
            SquadPointer? pointer = Array.Find(m_Pointers, pointer => pointer.Card == card);
            bool isUnseen = card.IsSpawned() && !beacon.IsOn(card) && !VictoryConditions.IsDecided()
                && IsUnseen(card, camera, pointer == null ? PARTLY_HIDDEN : HARDLY_HIDDEN);
            float seconds = Maths.MoveTowards(m_Seconds.GetValueOrDefault(card), isUnseen ? PATIENCE : 0, Time.Step);
            m_Seconds[card] = seconds;
            if (pointer != null)
                pointer.IsNeeded = isUnseen;
            else if (seconds >= PATIENCE)
                Array.Find(m_Pointers, static pointer => pointer.Card == null)?.Show(card);
        }
    }

    private static bool IsUnseen(UnitSpawningPanel card, Camera camera, float most) =>
        card.IsUnitAlive() && card.GetUnits().TrueForAll(
            unit => !UnitSpawningPanel.IsAlive(unit) || BarCover.IsHidden(MarkObstacles.GetBody(unit, camera), most));
}
