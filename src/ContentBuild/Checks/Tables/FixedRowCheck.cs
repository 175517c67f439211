/*
 * Compares a list of required keys with the rows of their sheets. Check collects the keys of a
 * sheet through Cell.KeyOf and reports each required one that isn't among them.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>The rows that game and server look up by name exist.</summary>
internal sealed class FixedRowCheck : ITableCheck
{
    /// <summary>
    /// Keys taken from an enum grow with it: a new CargoGrade or CameraZone needs a row of the same
    /// name. Notices are listed without their prefix, so "OilMax" requires the row
    /// "Notification_ID_OilMax".
    /// </summary>
    private static readonly (string Sheet, string[] Keys)[] s_Rows =
    [
        (CargoShipmentContents.JSON_NAME, [.. Enum.GetNames<CargoGrade>().Where(name => name != nameof(CargoGrade.None)), "Cargo_Generic", "Cargo_RateUs"]),
        ("CameraPositionData", [.. Enum.GetNames<CameraZone>().Where(name => name != nameof(CameraZone.None))]),
        ("RegionMapFixedNodes", ["BASE_Z1_A1_N1", "CAM_Z0_A1000_N1"]),
        (TipsData.JSON_NAME, ["Tip_TutorialStep"]),
        (AchievementData.JSON_NAME, ["Ach_JoinAlliance01"]),
        ("AdSupportData", ["AdMainMenu_01", "AdReroll_01"]),
        ("LocalNotificationData",
        [
            .. new[] { "ComeBack", "AllianceCard", "FreeCargo", "TimedCargo", "CreditsMax", "BuildFinished", "UnitsHealed", "IntelMax", "OilMax", "MineralMax" }
                .Select(notice => "Notification_ID_" + notice),
        ]),
    ];

    /// <summary>
    /// Keys must match exactly, including upper and lower case.
    /// </summary>
    public IEnumerable<Problem> Check(DesignSheets design) =>
        from rows in s_Rows
        let known = design.Rows[rows.Sheet].Cast<object>().Select(Cell.KeyOf).ToHashSet()
        from key in rows.Keys
        where !known.Contains(key)
        select new Problem(rows.Sheet, key, "", "the game needs this row");
}
