/*
 * Runs a table of fights through Culprit.Choose and compares the Remedy that comes back. The one
 * test loads the design tables, looks up the enemy's card by name and passes it on with the two
 * flags, so a new case needs no more than a new row.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>Advice about a defender has to be possible: nobody lands out of the range of a flyer, or far from the headquarters.</summary>
public sealed class CulpritTests : WholeGameTest
{
    /// <summary>
    /// Some enemies appear more than once to pin down what a flag changes: BDef_Cannon gives
    /// LandAway off the headquarters, Stop at it, and JoinForces there once CanStop is false.
    /// </summary>
    private static readonly (string Enemy, bool IsAtHeadquarters, bool CanStop, Remedy Expected)[] s_Cases =
    [
        ("Air_Postcopter", false, true, Remedy.AimUp),
        ("Air_Gavel", true, true, Remedy.AimUp),
        ("BDef_Mine", true, true, Remedy.SendSturdy),
        ("SDef_Mortar", false, true, Remedy.GoClose),
        ("SDef_Mortar", true, true, Remedy.Stop),
        ("BDef_Sprayer", false, false, Remedy.KeepAway),
        ("Troop_Opener", true, true, Remedy.KeepAway),
        ("Troop_Surveyor", false, true, Remedy.JoinForces),
        ("BDef_Cannon", false, true, Remedy.LandAway),
        ("BDef_Cannon", true, true, Remedy.Stop),
        ("BDef_Cannon", true, false, Remedy.JoinForces),
        ("HQGun_Skarn", true, true, Remedy.Stop),
        ("SBuild_HQ", true, false, Remedy.JoinForces),
    ];

    [Fact]
    public void Each_defender_gets_advice_that_works_against_it()
    {
        var tables = new DesignTables(Sheets, static text => Assert.Fail(text));
        Assert.All(s_Cases, fight => Assert.Equal(
            fight.Expected, Culprit.Choose((UnitData)tables.GetCardDataByName(fight.Enemy)!, fight.IsAtHeadquarters, fight.CanStop)));
    }
}
