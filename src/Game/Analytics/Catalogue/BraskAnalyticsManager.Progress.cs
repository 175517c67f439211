/*
 * Builds the events for the account, loading, errors, the tutorial, achievements and missions.
 * Most methods hand Send a name and a lambda that fills the payload, and lambdas that look up a
 * table row return null if the id is unknown. DescribeBases and DescribeAchievement hold the
 * payloads that several events share. SendOnDayZero serves events in the other parts of the class
 * that are limited to the first day.
 */
namespace Ironvale.Game;

/// <summary>Events of the account, loading, the tutorial and missions.</summary>
public sealed partial class BraskAnalyticsManager
{
    public void InstallEventAnalytics() => Send("install");

    public void LoginEventAnalytics() => Send("login", DescribeBases);

    public void FactionChangeAnalytics() => Send("faction_change", DescribeBases);

    public void NameChangeAnalytics(bool isRandom, string nameShown, bool isAccepted) => Send(
        "on_name_change_selection", () => new() { ["is_random"] = isRandom, ["name_shown"] = nameShown, ["is_accepted"] = isAccepted });

    public void LoadScreenAnalytics(float seconds, bool isFirstMode, GameMode mode) =>
        Send("load_screen", () => new() { ["load_time"] = seconds, ["is_first_time_load"] = isFirstMode, ["load_screen"] = mode.ToString() });

    public void SendExceptionEvent(string text, string custom1, string custom2) => Send("exception_occured", () => new()
    {
        ["log_string"] = Redaction.ForThisComputer.Apply(text),
        ["custom_string_1"] = custom1,
        ["custom_string_2"] = custom2,
    });

    public void ExceptionErrorAnalytics() => Send("exception");

    public void AcheivementCompletedAnalytics(string id) =>
        Send("achievement_completed", () => AchievementDB.Get(id) is { } row ? DescribeAchievement(row, row.AchievementLevel) : null);

    public void TipCompletedAnalytics(string id) =>
        Send("tip_completed", () => TipsDB.Get(id) is { } row ? DescribeAchievement(row, row.AchievementLevel) : null);

    /// <summary>
    /// The points earned come from the mission's row, while the overall progress is the caller's
    /// number and is sent unchanged.
    /// </summary>
    public void MissionCompletedAnalytics(string id, int megaMissionPoints) =>
        Send("mission_completed", () => MissionDB.Get(id) is not { } row ? null : new()
        {
            ["mission_name"] = row.ID,
            ["mission_type"] = row.Type.ToString(),
            ["mission_points_earned"] = row.MegaMissionPoints,
            ["mega_mission_progress"] = megaMissionPoints,
        });

    /// <summary>
    /// The key is sent both as a number and as a name, so renumbering or renaming a TutorialKey
    /// member changes what is reported.
    /// </summary>
    public void TutorialStepsAnalytics(int finishedSteps, TutorialKey key) => Send("tutorial", () => new()
    {
        ["seconds_since_install"] = GetTotalSecondsSinceInstall(),
        ["tutorial_key"] = (int)key,
        ["tutorial_step"] = finishedSteps,
        ["tutorial_step_name"] = key.ToString(),
    });

    /// <summary>
    /// Adds two keys for each entry of s_Factions. A building under construction is in both counts:
    /// ten buildings with two unfinished give 10 and 2.
    /// </summary>
    private static AnalyticsPayload DescribeBases()
    {
        PlayerBaseData bases = PlayerData.GetPlayerBaseData();
        AnalyticsPayload counts = [], underConstruction = [];
        foreach ((Faction faction, string word) in s_Factions)
        {
            counts["buildings_" + word] = bases.GetBuildings(faction).Count;
            underConstruction["under_construction_" + word] = bases.GetBuildings(faction).Count(static building => building.IsUnderConstruction());
        }

        return counts.With(underConstruction);
    }

    /// <summary>
    /// Achievements and tips both use this, so a key changed here changes in both events.
    /// </summary>
    private static AnalyticsPayload DescribeAchievement(AchievableData row, int level) => new()
    {
        ["achievement_name"] = row.ID,
        ["achievement_type"] = row.Type.ToString(),
        ["achievement_level"] = level,
        ["diamonds_earned"] = row.GetRewardQuantity(),
    };

    /// <summary>Sends an event that an installation can earn once, on its first day.</summary>
    private void SendOnDayZero(string name, Action markAsSent)
    {
        // Day 0 is the only one that passes. Later calls return before markAsSent, so the caller's
        // flag stays unset.
        if (GetTotalDaysSinceInstall() >= 1)
            return;
        // This method doesn't look at the flag itself; the caller must check it first, or the
        // event is sent again.
        markAsSent();
        Send(name);
    }
}
