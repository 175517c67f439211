/*
 * Checks two helpers: copying behaviours from one object to another, and debug options, which
 * combine a default, a stored value and the kind of run.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game.Tests;

public class SceneUtilityTests : GameTest
{
    [Theory]
    [InlineData(Util.DuplicateBehaviourMode.Duplicate, new[] { 1, 2 })]
    [InlineData(Util.DuplicateBehaviourMode.UseMine, new[] { 1 })]
    [InlineData(Util.DuplicateBehaviourMode.UseShared, new[] { 2 })]
    public void A_copied_behaviour_joins_yields_to_or_overwrites_one_of_its_class(Util.DuplicateBehaviourMode mode, int[] values)
    {
        SceneObject owner = World.Create("Owner"), shared = World.Create("Shared");
        owner.Add<Marked>().m_Value = 1;
        shared.Add<Marked>().m_Value = 2;

        Util.DuplicateBehaviours(owner, shared, mode);

        // The owner's behaviour holds 1 and the shared one 2, so the values show which survived.
        // When both stay, the owner's comes first.
        Assert.Equal(values, owner.GetAll<Marked>().Select(static marked => marked.m_Value));
    }

    [Fact]
    public void A_switch_follows_its_default_until_it_is_stored_and_needs_a_developer_run()
    {
        var allowed = new DebugOption("Allowed", 63, DebugOption.DefaultSetting.On, allowInRelease: true);
        Assert.True(allowed.IsSet());
        // Clearing stores an explicit off, which from then on outweighs the default of on.
        allowed.Clear();
        BraskDebugOptions.GameFlowLogging.Set();
        // The logging option has been set, but reads as off because this is not yet a developer
        // run. The stored value is kept and shows up below.
        Assert.Equal((false, false), (allowed.IsSet(), BraskDebugOptions.GameFlowLogging.IsSet()));

        // Bit 31 is the sign of the lower half, and must not spill into the upper one.
        DebugOption.IsDeveloperRun = true;
        Assert.Equal([BraskDebugOptions.GameFlowLogging], DebugOption.AllOptions().Where(static option => option.IsSet()));
    }

    private sealed class Marked : Behaviour
    {
        public int m_Value;
    }
}
