/*
 * Lets the scripted attacker play camps with mixed squads of heroes, troops, boats, vehicles and
 * aircraft while a MovementAudit collects faults, and fails if there are any.
 */
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>Whole battles on the real grounds, watched for faults of movement.</summary>
public sealed class GroundTests : WholeGameTest
{
    [Theory]
    [InlineData("Camp_B03", "Hero_Grannik02 Troop_Bosun02 Troop_Deckhand02")]
    [InlineData("Camp_B06", "Hero_Grannik04 Sea_Tug04 Troop_Diver04")]
    [InlineData("Camp_S06", "Hero_Vessaline04 Sea_Lien04")]
    [InlineData("Camp_B10", "Hero_Grannik08 Sea_Tug08 Troop_Diver08 Veh_Trundle08 Air_Postcopter08")]
    [InlineData("Camp_S19", "Hero_Adjuster20 Troop_Opener20 Veh_Repossessor20 Veh_Handshake20 Troop_SkarnTrooper20")]
    public void Soldiers_keep_to_their_ground_and_keep_busy(string row, string squad)
    {
        GameWorld.RegisterMaterials();
        Fight fight = FightStart.Begin(new FightOptions { Row = row, Squad = squad.Split(' '), Seed = 1, Auto = true, Sensible = true });
        // Added before the fight is run, so that it watches from the start.
        MovementAudit audit = fight.Object.Add<MovementAudit>();

        FightResult result = HeadlessFight.Run(fight);

        Assert.True(!audit.Faults.Any(), string.Join("\n", audit.Faults.Append(result.ToString())));
        // Freedom from faults is not enough: the squad must also earn a star, which one that hung
        // back would not.
        Assert.True(result.Stars > 0, result.ToString());
    }
}
