/*
 * Checks that FXManager hands finished effects out again and that nothing from the previous use
 * clings to them: duration, attachment, hidden renderers or a destroyed scene object. The tests
 * end one use, by time, Stop or destroying the owner, then spawn the same template again and
 * expect the same FXInstance. The shared template matters, since the constructor builds it once
 * per test after creating the scene.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game.Tests;

public sealed class EffectPoolTests : GameTest
{
    private readonly Template m_Puff;

    public EffectPoolTests()
    {
        Scenes.Create("Test");
        // Emission of 0.2 s plus a particle lifetime of 0.5 s ends after about 0.7 s, so one
        // simulated second outlasts a puff.
        m_Puff = TestTemplates.With(
            """{ "type": "ParticleSystem", "Main": { "Duration": 0.2, "Lifetime": 0.5 }, "Emission": { "Bursts": [ { "Count": 3 } ] } }""");
    }

    [Fact]
    public void Finished_effects_are_reused_and_playing_ones_are_not()
    {
        FXInstance first = Spawn(autoLifetime: false), second = Spawn(autoLifetime: true);
        Assert.NotSame(first, second);
        Simulate(1);
        // The particles have run out here too, but without an automatic lifetime the effect stays
        // in use until it is stopped.
        Assert.True(first.IsActive());
        Assert.Same(second, Spawn(autoLifetime: true));
        first.Stop(kill: true);
        Assert.Same(first, Spawn(autoLifetime: false));
        Assert.True(first.GetTransform().Object.Active);
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_duration_only_applies_to_one_use()
    {
        FXInstance effect = Spawn(autoLifetime: false);
        FXManager.SetDuration(effect, 1, killOnEnd: true);
        effect.Stop(kill: true);
        Assert.Same(effect, Spawn(autoLifetime: false));
        // Runs past the one second set for the previous use. The shorter duration set afterwards
        // shows that the timer still works on a reused instance.
        Simulate(2);
        Assert.True(effect.IsActive());
        FXManager.SetDuration(effect, .5f, killOnEnd: true);
        Simulate(1);
        Assert.False(effect.IsActive());
    }

    [Fact]
    public void An_effect_destroyed_with_its_owner_is_recreated()
    {
        SceneObject owner = World.Create("Owner");
        FXInstance effect = FXManager.Spawn(m_Puff, owner.Transform, child: true, autoLifetime: false)!;
        // Takes the child effect along at once. The FXInstance outlives its scene object, and the
        // next Spawn must give it a new one.
        World.DestroyNow(owner);
        Assert.False(effect.IsValid());
        Assert.Same(effect, Spawn(autoLifetime: false));
        Assert.True(effect.IsValid());
    }

    [Fact]
    public void A_reused_effect_detaches_from_its_previous_target()
    {
        SceneObject turret = World.Create("Turret");
        turret.Transform.Position = new Vector3(5, 0, 0);
        FXInstance effect = Spawn(autoLifetime: false);
        AttachHack.Attach(effect.GetTransform().Object, turret.Transform);
        effect.Stop(kill: true);
        Assert.Same(effect, Spawn(autoLifetime: false));
        // Gives a leftover attachment time to pull the effect to the turret at X = 5; without this
        // step the check could pass too early.
        Simulate(.1);
        Assert.Equal(Vector3.Zero, effect.GetTransform().Position);
    }

    [Fact]
    public void A_jet_stays_at_the_muzzle_of_a_figure_that_is_drawn_larger()
    {
        SceneObject figure = World.Create("Figure");
        figure.Add<SkinnedRenderer>();
        FigureLook.Imitate(TestTemplates.With("""{ "type": "FigureLook", "m_Size": 2 }"""), figure);
        Transform muzzle = World.Create("Muzzle", figure.Transform).Transform;
        muzzle.LocalPosition = new Vector3(0, 1, 1);
        FXInstance jet = FXManager.Spawn(m_Puff, muzzle, child: true, autoLifetime: false)!;
        // Moves the muzzle after spawning, so the jet has to follow it. At twice the size, the
        // local point (1, 1, 0) is drawn at (2, 2, 0).
        muzzle.LocalPosition = new Vector3(1, 1, 0);
        Simulate(.1);
        Assert.Equal(new Vector3(2, 2, 0), jet.GetTransform().Position);
    }

    [Fact]
    public void An_effect_that_was_hidden_with_its_target_is_visible_on_the_next()
    {
        SceneObject fallen = World.Create("Fallen");
        Template glow = TestTemplates.With("""{ "type": "ParticleSystem" }, { "type": "ParticleRenderer" }""");
        FXInstance effect = FXManager.Spawn(glow, fallen.Transform, child: true, autoLifetime: false)!;
        ParticleRenderer renderer = effect.GetTransform().Object.Get<ParticleRenderer>()!;
        Util.SetVisible(fallen, false);
        Assert.False(IsVisible());
        effect.Stop(kill: true);
        Assert.Same(effect, FXManager.Spawn(glow, Vector3.Zero, Quaternion.Identity, null, autoLifetime: false));
        Assert.True(IsVisible());

        // Looks at both flags, since a renderer that is enabled can still be hidden.
        bool IsVisible() => renderer is { Enabled: true, IsHidden: false };
    }

    private FXInstance Spawn(bool autoLifetime) => FXManager.Spawn(m_Puff, Vector3.Zero, Quaternion.Identity, null, autoLifetime)!;
}
