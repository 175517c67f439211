namespace Ironvale.Rules;

/// <summary>Decides on which tracks of the running events an action earns points.</summary>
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

    /// <summary>The running tracks on which the player can earn points with this type of action.</summary>
    public static IEnumerable<ProgressionComponent> GetTracks(DesignTables tables, PlayerProgress player, DateTime now, AchievableType deed) =>
        tables.ProgressionComponents.GetValues().Where(track => track.ProgressionTrigger == deed
            && track.MatchesFaction(player.Faction)
            && track.UserMeetsRequirements(player.Level, player.BraskTier, player.SkarnTier)
            && GetState(tables, track, now) == EventState.Active);

    /// <summary>The tracks that an action counts for. Each must be credited <see cref="WithForwarding"/>.</summary>
    public static IEnumerable<ProgressionComponent> GetTracks(
        DesignTables tables, PlayerProgress player, DateTime now, AchievableType deed, string argument1, string argument2) =>
        GetTracks(tables, player, now, deed).Where(track => Accepts(track, argument1, argument2));

    /// <summary>Whether the track's own arguments match an action of its kind. Actions that no track can count are rejected.</summary>
    public static bool Accepts(ProgressionComponent track, string argument1, string argument2)
    {
        ValidatorResult result = EventProgressionValidator.IsValid(track.ProgressionTrigger, track.TriggerVar01, track.TriggerVar02, argument1, argument2);

        // A track for the damage of any unit has only its second argument, the kind of target, to narrow it.
        return track.ProgressionTrigger == AchievableType.DealDamageAnyUnit ? result.ValidArg2 : result.AnyTrue;
    }

    /// <summary>Whether an action of this type can earn points.</summary>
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

    /// <summary>A track and those that it forwards to, each once even if the chain loops.</summary>
    public static List<ProgressionComponent> WithForwarding(DesignTables tables, ProgressionComponent track)
    {
        var credited = new List<ProgressionComponent>();
        for (ProgressionComponent? next = track; next != null && !credited.Contains(next); next = tables.ProgressionComponents.Get(next.FwdToProgressionID))
            credited.Add(next);
        return credited;
    }
}
