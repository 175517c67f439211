namespace Ironvale.Rules;

/// <summary>Decides which tracks of the running events a deed earns points on.</summary>
public static class EventPoints
{
    /// <summary>The state of a track: its event's, narrowed to the track's own hours.</summary>
    public static EventState GetState(DesignTables tables, EventComponent component, DateTime now)
    {
        if (!tables.Events.TryGet(component.EventID, out EventData? owner))
            return EventState.Undetermined;

        EventState state = owner.GetState(now);
        if (state != EventState.Active)
            return state;

        double seconds = (now - owner.StartDateTime).TotalSeconds;
        return seconds < component.StartSeconds ? EventState.PrePhase
            : seconds > component.EndSeconds ? EventState.PostPhase
            : EventState.Active;
    }

    /// <summary>Side, level and tier fit; bounds below 1 are open.</summary>
    public static bool Fits(EventComponent component, PlayerProgress player) =>
        (component.Faction == EventFaction.Both || (int)component.Faction == (int)player.Faction)
        && player.Level >= component.MinPlayerLevel && (component.MaxPlayerLevel < 1 || player.Level <= component.MaxPlayerLevel)
        && player.PvPTier >= component.MinPvpTier && (component.MaxPvpTier < 1 || player.PvPTier <= component.MaxPvpTier);

    /// <summary>The tracks that a deed counts on, with those they forward to; each is credited once.</summary>
    public static List<ProgressionComponent> GetTracks(
        DesignTables tables, PlayerProgress player, DateTime now, AchievableType deed, string argument1, string argument2 = "")
    {
        var credited = new List<ProgressionComponent>();
        foreach (ProgressionComponent track in tables.ProgressionComponents.GetValues())
        {
            if (track.ProgressionTrigger == deed
                && Accepts(track, argument1, argument2)
                && Fits(track, player)
                && GetState(tables, track, now) == EventState.Active)
                CreditWithForwarding(tables, track, credited);
        }

        return credited;
    }

    /// <summary>Whether the track's own arguments let a deed of its kind pass. Deeds that no track can count are refused.</summary>
    public static bool Accepts(ProgressionComponent track, string argument1, string argument2) => track.ProgressionTrigger switch
    {
        AchievableType.DealDamageWithUnit => Names(track.TriggerVar01, argument1),
        AchievableType.DealDamageAnyUnit => track.TriggerVar01.Length == 0 && (track.TriggerVar02.Length == 0 || track.TriggerVar02 == argument2),
        _ when Counts(track.ProgressionTrigger) =>
            Names(track.TriggerVar01, argument1) || Names(track.TriggerVar02, argument1)
            || track.TriggerVar01.Length == 0 && track.TriggerVar02.Length == 0,
        _ => false,
    };

    /// <summary>The deeds that can earn points.</summary>
    public static bool Counts(AchievableType deed) => deed
        is AchievableType.UpgradeOrConstruct
        or AchievableType.CampaignWin
        or AchievableType.WinBattlePVP
        or AchievableType.WinBattlePVE
        or AchievableType.WinBattleAny
        or AchievableType.UpgradeCard
        or AchievableType.CardCollectFaction
        or AchievableType.CardsDonatedFaction
        or AchievableType.DealDamageWithUnit
        or AchievableType.DealDamageAnyUnit;

    private static bool Names(string variable, string argument) => variable.Length > 0 && variable == argument;

    private static void CreditWithForwarding(DesignTables tables, ProgressionComponent? track, List<ProgressionComponent> credited)
    {
        while (track != null && !credited.Contains(track))
        {
            credited.Add(track);
            track = tables.ProgressionComponents.Get(track.FwdToProgressionID);
        }
    }
}
