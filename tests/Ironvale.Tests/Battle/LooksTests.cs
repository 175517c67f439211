/*
 * Fights the same battle twice on a test range, once with models of normal build and once with
 * their joints spread apart, and compares the two lists of hits as text. Fight lets Shape rebuild
 * each card's model before it spawns the card, then steps 20 seconds and writes one line per hit
 * with time, giver, taker and damage. The comparison is ordered, so one late or swapped hit fails
 * it.
 */
using System.Numerics;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>What people look like must not decide battles.</summary>
public sealed class LooksTests
{
    [Fact]
    public void Broad_giants_deal_the_same_hits_at_the_same_moments()
    {
        // A factor of one goes through Shape as well, so both fights use rebuilt models and differ
        // in the factors alone.
        List<string> expected = Melee.Fight(Vector3.One);
        Assert.True(expected.Count > 200, $"{expected.Count} hits");
        Assert.Equal(expected, Melee.Fight(new Vector3(2, 1.4f, 2)));
    }

    /// <summary>All who fight on foot, one side against the other.</summary>
    private sealed class Melee : RangeTest
    {
        private const float GAP = 2.5f, DISTANCE = 10;

        /// <param name="build">Factors of the distances between the joints of their models.</param>
        public static List<string> Fight(Vector3 build)
        {
            using var melee = new Melee();
            foreach (IGrouping<Faction, SoldierData> side in SoldierDB.GetValues()
                .Where(static card => card.m_Level == 1 && card.IsHumanoid()).GroupBy(static card => card.m_Faction))
            {
                (Team team, float z) = side.Key == Faction.Skarn ? (Team.Defender, DISTANCE) : (Team.Attacker, 0);
                // The gap is added before each spawn: four cards begin at -5 and stand at -2.5, 0,
                // 2.5 and 5.
                float x = -side.Count() * GAP / 2;
                foreach (SoldierData card in side)
                {
                    melee.Load(card.m_FullName);
                    Shape(UnitLoader.Get()!.GetModelPrefab(card.m_ID)!.Root.GetBelow<SkinnedRenderer>(inactive: true)!, build);
                    TestRange.Spawn(card.m_FullName, team, At(x += GAP, z));
                }
            }

            melee.Step(20);
            return [.. melee.Hits.Select(static found => $"{found.Time:0.000} {found.Hit.giverID} > {found.Hit.takerID}: {found.Hit.info.deltaHP}")];
        }

        private static void Shape(SkinnedRenderer renderer, Vector3 build)
        {
            Model model = renderer.Model!;
            ModelJoint[] joints = [.. model.Joints.Select(joint => joint with { Position = joint.Position * build })];
            renderer.Model = new Model(model.Name, joints, model.Whole, model.Drawn.Triangles().Length / 3, model.Glows);
        }
    }
}
