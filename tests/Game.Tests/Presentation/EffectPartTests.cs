/*
 * Checks how effect parts react to their owner, neighbours, the ground and passing time, and how
 * statuses change a unit's look. Most tests build a template from a short JSON component list, add
 * units or scene objects, spawn it through FXManager.Spawn and read the transform, active flag or
 * renderer. Where a part reacts over time, Simulate must run between the change and the assertion.
 * The status tests go through StartFX and StopFX on FXStatusData instead, and the camera test
 * calls Interpolate directly.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game.Tests;

/// <summary>The components that fit a pooled effect to its owner, and the looks of statuses.</summary>
public sealed class EffectPartTests : UnitTest
{
    /// <summary>
    /// The owner has radius 2. The first case takes that as the scale on both axes; the second caps
    /// it at 1.5 and leaves the height at 1 because the Y axis is switched off. In the third the
    /// source is a spell but the owner is a unit, so the scale stays 1.
    /// </summary>
    [Theory]
    [InlineData("\"m_Source\": \"Unit\"", 2, 2)]
    [InlineData("\"m_Source\": \"Unit\", \"m_MaxScale\": 1.5, \"m_ScaleYAxis\": false", 1.5f, 1)]
    [InlineData("\"m_Source\": \"Spell\"", 1, 1)]
    public void The_scale_comes_from_the_owner_and_does_not_pile_up_over_reuses(string fields, float width, float height)
    {
        Template prefab = TestTemplates.With($$"""{ "type": "FXScaleBehaviour", {{fields}} }""");
        Unit owner = AddUnit(Team.Attacker, radius: 2);
        for (int use = 0; use < 2; use++)
        {
            FXInstance effect = FXManager.Spawn(prefab, owner.Transform, child: false, autoLifetime: false, owner)!;
            Assert.Equal(new Vector3(width, height, width), effect.GetTransform().LocalScale);
            // Leaves the instance with a foreign scale before it goes back to the pool. The second
            // pass then fails if spawning multiplies the scale it finds instead of setting it
            // afresh.
            FXScaleBehaviour.ForceScale(effect.GetTransform(), 3);
            effect.Stop(kill: true);
        }
    }

    [Fact]
    public void An_effect_that_stays_hidden_on_land_returns_to_the_pool()
    {
        // The particles last 0.1 s and each pass simulates 0.5 s, so the lifetime has run out by
        // the assertion even though the element part keeps the effect hidden on land.
        Template prefab = TestTemplates.With("""{ "type": "ParticleSystem", "Main": { "Duration": 0.1 } }, { "type": "FXElement", "m_Element": "Sea" }""");
        for (int use = 0; use < 3; use++)
        {
            FXInstance effect = FXManager.Spawn(prefab, Vector3.Zero, Quaternion.Identity, null, autoLifetime: true)!;
            Simulate(.5);
            Assert.False(effect.IsActive());
        }
    }

    [Fact]
    public void A_hit_on_a_figure_shows_beside_it_towards_whoever_struck()
    {
        Template prefab = TestTemplates.With("""{ "type": "FXContact" }""");
        Unit struck = AddUnit(Team.Attacker, x: 3, radius: .5f);
        // The shot flies towards negative X, so whoever fired stands on the positive side, and
        // that is where the offset from the drawn centre must point.
        Vector3 shotWay = -Vector3.UnitX;
        Transform hit = FXManager.Spawn(
            prefab, struck.GetCenter(), Maths.Look(shotWay, Vector3.UnitY), null, autoLifetime: false, struck)!.GetTransform();
        Vector3 beside = hit.Position - struck.GetDrawnCenter();
        Assert.InRange(beside.X, .25f, 1);
        Assert.Equal(0, beside.Z, 3);
    }

    [Fact]
    public void A_hit_from_beyond_a_figure_does_not_cover_its_face()
    {
        Template prefab = TestTemplates.With("""{ "type": "FXContact" }""");
        Unit struck = AddUnit(Team.Attacker, radius: .5f);
        // Dropping Y leaves a horizontal direction, which must be normalized again because it got
        // shorter. A shot flying this way comes from behind the figure as the camera sees it.
        Vector3 towardsCamera = Vector3.Normalize(GameView.TowardsCamera with { Y = 0 });
        Transform hit = FXManager.Spawn(
            prefab, struck.GetCenter(), Maths.Look(towardsCamera, Vector3.UnitY), null, autoLifetime: false, struck)!.GetTransform();
        Vector3 beside = hit.Position - struck.GetDrawnCenter();
        // These two axes span the picture plane, so the dot product with up tells how far above or
        // below the drawn centre the hit appears on screen.
        Vector3 right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, GameView.TowardsCamera)), up = Vector3.Cross(GameView.TowardsCamera, right);
        // The hit may sit at most a tenth of the drawn height above the centre, which keeps it off
        // the face, and must lie on the far side of the figure.
        Assert.InRange(Vector3.Dot(beside, up), -struck.GetDrawHeight(), struck.GetDrawHeight() * .1f);
        Assert.True(Vector3.Dot(beside, towardsCamera) < 0);
    }

    [Fact]
    public void A_unit_wears_only_the_latest_thing_of_a_spell_and_the_one_before_returns_after_it()
    {
        Template prefab = TestTemplates.With("""{ "type": "FXWorn" }""", """{ "name": "Belt" }""");
        Unit unit = AddUnit(Team.Defender), other = AddUnit(Team.Defender, x: 5);
        // Two effects go to one unit and a third to its neighbour, which shows that the rule
        // counts per owner. Nothing is simulated in between, so hiding and returning must happen
        // within Spawn and Stop themselves.
        FXInstance first = Wear(unit), second = Wear(unit), beside = Wear(other);
        Assert.Equal((false, true, true), (IsSeen(first), IsSeen(second), IsSeen(beside)));
        second.Stop(kill: true);
        Assert.True(IsSeen(first));

        FXInstance Wear(Unit owner) => FXManager.Spawn(prefab, owner.Transform, child: true, autoLifetime: false, owner)!;

        static bool IsSeen(FXInstance effect) => effect.GetTransform().Child(0).Object.ActiveInTree;
    }

    [Fact]
    public void What_lies_on_the_ground_below_a_jet_stays_there_while_the_jet_turns()
    {
        // The empty first argument gives a root without components; the puddle is its child and
        // carries the part under test.
        Template prefab = TestTemplates.With("", """{ "name": "Puddle", "components": [ { "type": "CollisionPosition", "m_Follows": true } ] }""");
        Transform end = World.Create("End").Transform;
        end.Position = new Vector3(3, 4, 0);
        Transform puddle = FXManager.Spawn(prefab, end, child: true, autoLifetime: false)!.GetTransform().Child(0);
        for (int turn = 1; turn < 5; turn++)
        {
            // The slanted direction tells a drop straight down from a ray along the jet: on the
            // first turn, such a ray from height 4 would land at X = 5, not 3.
            end.Rotation = Maths.Look(new Vector3(turn, -2, 1), Vector3.UnitY);
            Simulate(.1);
            Assert.Equal(3, puddle.Position.X, 2);
            Assert.Equal(0, puddle.Position.Y, 2);
        }
    }

    [Fact]
    public void The_ornaments_of_a_lasting_place_return_once_a_short_one_over_them_has_faded()
    {
        // Loops and has no automatic lifetime, so it lasts until it is stopped, and any change in
        // its active flag before that comes from its neighbours.
        FXInstance lasting = Place("\"Duration\": 0.1, \"Loop\": true", autoLifetime: false);
        Simulate(.1);
        Assert.True(lasting.GetTransform().Object.Active);

        // At a distance of 1.5 the short place does not count as lying over the lasting one, which
        // stays active.
        Place("\"Duration\": 0.1", autoLifetime: true, x: 1.5f);
        Simulate(.05);
        Assert.True(lasting.GetTransform().Object.Active);

        // This one lies on the same spot. After 0.2 s of its 0.5 s it still hides the lasting
        // place; a further second outlasts it.
        Place("\"Duration\": 0.5", autoLifetime: true);
        Simulate(.2);
        Assert.False(lasting.GetTransform().Object.Active);
        Simulate(1);
        Assert.True(lasting.GetTransform().Object.Active);

        // Stops the lasting place while it is covered. The end of the cover must not bring back a
        // place that has itself ended.
        Place("\"Duration\": 0.5", autoLifetime: true);
        lasting.Stop(kill: false);
        Simulate(1);
        Assert.False(lasting.GetTransform().Object.Active);

        static FXInstance Place(string particles, bool autoLifetime, float x = 0) => FXManager.Spawn(
            TestTemplates.With($$"""{ "type": "ParticleSystem", "Main": { {{particles}} } }, { "type": "FXGround" }"""),
            new Vector3(x, 0, 0), Quaternion.Identity, null, autoLifetime)!;
    }

    [Fact]
    public void The_ground_of_a_spell_is_strong_at_the_cast_then_calm_and_faint_while_it_reaches_nobody()
    {
        // Passed as the owner of the effect, so the ground part can ask it for targets through
        // ISpellTargeting.
        var spell = World.Create("Spell").Add<AreaSpell>();
        spell.Targets.Add(AddUnit(Team.Defender));
        ParticleSystem ground = FXManager.Spawn(
            TestTemplates.With("""{ "type": "ParticleSystem", "Main": { "Loop": true } }, { "type": "FXGround" }"""),
            Vector3.Zero, Quaternion.Identity, null, autoLifetime: false, spell)!.GetTransform().Object.Get<ParticleSystem>()!;
        Simulate(.4);
        Assert.Equal(1, ground.Main.Color.A);
        Simulate(2);
        float calm = ground.Main.Color.A;
        // Empties the very list that GetTargets returns, so the running effect finds nobody the
        // next time it asks.
        spell.Targets.Clear();
        Simulate(2);
        float idle = ground.Main.Color.A;
        Assert.InRange(calm, .2f, .7f);
        // Without targets the ground drops to half the calm opacity or less, but the lower bound
        // keeps it from vanishing.
        Assert.InRange(idle, .05f, calm / 2);
    }

    [Fact]
    public void The_mark_of_a_spell_at_the_feet_of_a_unit_shows_only_while_that_stands_on_its_ground()
    {
        Unit unit = AddUnit(Team.Attacker);
        ParticleRenderer mark = Spawn("FXFoot", autoLifetime: false, unit);
        Simulate(.1);
        Assert.False(mark.Enabled);

        // The ground has a lifetime of about a second while the mark has none. The three short
        // steps use 0.3 s of it; the last two seconds end it, and the mark must go out although
        // the unit has not moved.
        Spawn("FXGround", autoLifetime: true, owner: null);
        Simulate(.1);
        Assert.True(mark.Enabled);
        unit.Transform.Position = new Vector3(2, 0, 0);
        Simulate(.1);
        Assert.False(mark.Enabled);
        unit.Transform.Position = Vector3.Zero;
        Simulate(.1);
        Assert.True(mark.Enabled);
        Simulate(2);
        Assert.False(mark.Enabled);

        static ParticleRenderer Spawn(string part, bool autoLifetime, Unit? owner) => FXManager.Spawn(
            TestTemplates.With($$"""{ "type": "ParticleSystem", "Main": { "Duration": 1 } }, { "type": "ParticleRenderer" }, { "type": "{{part}}" }"""),
            Vector3.Zero, Quaternion.Identity, null, autoLifetime, owner)!.GetTransform().Object.Get<ParticleRenderer>()!;
    }

    [Fact]
    public void Of_neighbours_with_the_same_badge_only_the_strongest_shows_it_while_it_lives()
    {
        Unit weak = AddUnit(Team.Attacker), strong = AddUnit(Team.Attacker, x: 3);
        // Doubling the maximum health makes this unit the stronger of the two, so the badge of the
        // other one gives way.
        strong.GetHealth().SetMaxHealth(weak.GetHealth().GetMaxHealth() * 2);
        SceneObject first = Badge(weak), second = Badge(strong);
        Simulate(.1);
        Assert.Equal((false, true), (first.Active, second.Active));
        // Thirty units apart they no longer count as neighbours, and both badges show.
        strong.Transform.Position = new Vector3(30, 0, 0);
        Simulate(.1);
        Assert.Equal((true, true), (first.Active, second.Active));
        // With no health left the unit loses its badge even though no stronger neighbour is near.
        strong.GetHealth().SetMaxHealth(0);
        Simulate(.1);
        Assert.Equal((true, false), (first.Active, second.Active));

        static SceneObject Badge(Unit unit) => FXManager.Spawn(
            TestTemplates.With("""{ "type": "MeshRenderer" }, { "type": "FXBadge" }"""), Vector3.Zero, Quaternion.Identity, null, autoLifetime: false, unit)!
            .GetTransform().Object;
    }

    [Fact]
    public void An_object_goes_once_its_removal_animation_has_destroyed_the_animated_part()
    {
        SceneObject marker = World.Create("Marker");
        SceneObject part = World.Create("Part", marker.Transform);
        part.Add<Animator>();
        DestroyAnimator.DestroyObject(marker, "Destroy");
        Simulate(.1);
        Assert.True(marker.Exists());
        // Stands in for the end of the removal animation. The first assertion shows that the
        // marker waits for this; the next one that it then follows its animated part.
        World.Destroy(part);
        Simulate(.1);
        Assert.False(marker.Exists());
    }

    [Fact]
    public void The_newest_status_marker_hides_the_older_one_until_it_ends()
    {
        Unit unit = AddUnit(Team.Attacker, x: 3);
        // The two component types serve as tags by which GetBelow finds each marker under the
        // unit.
        FXStatusData older = Marked<FXEnable>(), newer = Marked<FXOnEnd>();
        older.StartFX(unit);
        Transform marker = unit.Object.GetBelow<FXEnable>()!.Transform;

        newer.StartFX(unit);
        Simulate(.1);
        // The older marker is not switched off but moved up to height 100, out of sight, and the
        // newer one takes the place above the unit.
        Assert.Equal((100, unit.GetTop(1)), (marker.Position.Y, unit.Object.GetBelow<FXOnEnd>()!.Transform.Position));

        newer.StopFX(unit);
        Simulate(.1);
        Assert.Equal(unit.GetTop(1), marker.Position);

        static FXStatusData Marked<T>() =>
            new() { m_OverheadFXPersistent = true, m_OverheadFXPrefab = TestTemplates.With($$"""{ "type": "{{typeof(T).Name}}" }""") };
    }

    [Fact]
    public void A_status_started_twice_still_gives_the_unit_its_own_material_back_but_no_outline_that_has_gone()
    {
        Unit unit = AddUnit(Team.Attacker);
        SkinnedRenderer body = unit.Object.Add<SkinnedRenderer>();
        Material own = new("Effect/Paint"), outline = new("Effect/Paint");
        body.Materials = [own, outline];
        var status = new FXStatusData { m_ReplaceMaterial = new Material("Effect/Cloud") };

        status.StartFX(unit);
        // The second start finds the replacement already on the body. If it recorded that as the
        // unit's own material, StopFX would hand back the cloud.
        status.StartFX(unit);
        Assert.Equal(status.m_ReplaceMaterial.Shader, body.Material!.Shader);
        // Destroyed while the status still covers it, so the saved list holds a dead entry that
        // must be dropped on restoring.
        World.DestroyNow(outline);
        status.StopFX(unit);

        Assert.Equal([own], body.Materials);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_unit_hidden_by_two_statuses_looks_hidden_until_both_have_ended(bool firstEndsFirst)
    {
        Unit unit = AddUnit(Team.Attacker);
        SkinnedRenderer body = unit.Object.Add<SkinnedRenderer>();
        Material own = new("Effect/Paint"), hidden = new("Effect/Cloud");
        body.Materials = [own];
        // Both statuses use the same material, so the look alone cannot tell which of them is
        // still running.
        FXStatusData first = new() { m_ReplaceMaterial = hidden }, second = new() { m_ReplaceMaterial = hidden };

        first.StartFX(unit);
        second.StartFX(unit);
        (firstEndsFirst ? first : second).StopFX(unit);
        Assert.Equal(hidden.Shader, body.Material!.Shader);
        (firstEndsFirst ? second : first).StopFX(unit);

        Assert.Equal([own], body.Materials);
    }

    /// <summary>
    /// The last keyframe sits at frame 4, so t = 0.75 is frame 3, halfway from frame 2: X is 5 and
    /// the field of view 37.5, cut to 37. With t = 0.25 the path is at frame 1, before the first
    /// keyframe, and gives the last one's 45 and 10.
    /// </summary>
    [Theory]
    [InlineData(.75f, 37, 5)]
    [InlineData(.25f, 45, 10)]
    public void A_camera_path_blends_between_its_keyframes_and_reads_the_last_one_outside_them(float t, int fov, float x)
    {
        var path = new CameraAnimationSequence
        {
            m_Keyframes = [new(30, Vector3.Zero, Vector3.Zero) { m_FrameValue = 2 }, new(45, new Vector3(10, 0, 0), Vector3.Zero) { m_FrameValue = 4 }],
        };

        CameraAnimationKeyframe pose = path.Interpolate(t);

        Assert.Equal((fov, x), (pose.GetFOV(), pose.GetPosition().X));
    }

    /// <summary>
    /// Hands out its own list whatever the position, which lets a test change the targets in the
    /// middle of a spell.
    /// </summary>
    private sealed class AreaSpell : Behaviour, ISpellTargeting
    {
        public List<Unit> Targets { get; } = [];

        public List<Unit> GetTargets(Vector3 position) => Targets;
    }
}
