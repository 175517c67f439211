/*
 * Moves a camera rig with injected mouse input and calls to the static TopDownCameraManager, then
 * checks its position, its distance and where places appear on the screen. The constructor
 * supplies a single zone, builds the rig with MakeRig and lets six seconds pass, so a test begins
 * with a settled view at (3, 0, -4) from a distance of 50. Run and Host.Step are what make time
 * pass; between them nothing moves. The camera looks straight down, so X and Z on the ground run
 * like X and Y on the screen, with Y upwards.
 */
namespace Ironvale.Game.Tests;

public sealed class CameraTests : GameTest
{
    private readonly TopDownCameraManager m_Rig;
    /// <summary>
    /// A child of the rig that carries the camera. The rig moves over the ground, and this child's
    /// height is the zoom.
    /// </summary>
    private readonly Transform m_Distance;

    public CameraTests()
    {
        // The rig takes its limits and its first view from this zone, so the source is set before
        // the rig exists.
        DBManager.Source = new OneZone();
        Scenes.Create("Test");
        m_Rig = MakeRig();
        m_Distance = m_Rig.Transform.Child(0);
        LoadingManager.Get().RequestPostLoadStart();
        Run(6);
    }

    /// <summary>
    /// The rig stays at height 0 and the camera looks straight down, so this is also the distance
    /// from the ground.
    /// </summary>
    private float Distance => m_Distance.LocalPosition.Y;

    [Fact]
    public void The_view_glides_from_far_to_its_usual_distance()
    {
        Assert.InRange(Distance, 50, 50.2f);
        Assert.Equal(new Vector3(3, 0, -4), m_Rig.Transform.Position);
        // Without an argument, the zoom goes to the nearest distance of the zone, 32.
        TopDownCameraManager.Zoom();
        Run(6);
        Assert.InRange(Distance, 32, 32.2f);
    }

    [Fact]
    public void In_a_wide_window_the_initial_zoom_ends_inside_the_zone()
    {
        Display.Resize(5120, 1080);
        // The rig is built again so that its first zoom happens in the wide window.
        World.DestroyNow(m_Rig.Object);
        TopDownCameraManager rig = MakeRig();
        Run(.2);
        float start = rig.Transform.Position.X;
        Run(6);
        // If the view began at a place that the zone doesn't allow at the final distance, it would
        // be pushed sideways during the zoom.
        Assert.Equal(start, rig.Transform.Position.X, .1f);
    }

    [Fact]
    public void Dragging_pans_with_inertia_but_never_out_of_the_zone()
    {
        Vector3 before = m_Rig.Transform.Position;
        Input.Inject.Move(new Vector2(640, 360));
        Input.Inject.Press();
        // The pointer goes 210 pixels to the left, from 640 to 430. The map follows it, so the
        // camera moves to the right.
        for (int x = 640; x > 400; x -= 30)
            Input.Inject.Move(new Vector2(x, 360));
        Run(.3);
        float dragged = m_Rig.Transform.Position.X;
        Assert.True(dragged > before.X + 1);
        Input.Inject.Release();
        Run(1);
        Assert.True(m_Rig.Transform.Position.X > dragged);

        TopDownCameraManager.Pan(new Vector3(500, 0, 0), 3);
        Run(3);
        float halfWidth = TopDownCameraManager.Get()!.ScreenToGround(new Vector2(Display.Width, Display.Height / 2f)).X - m_Rig.Transform.Position.X;
        // The limit applies to the edge of the window, not to its middle: with MaxX at 36, the rig
        // stops half a window's width before 36.
        Assert.Equal(36 - halfWidth, m_Rig.Transform.Position.X, .2f);
    }

    /// <summary>The last frame of a steady drag may be long: the map then covers its way, but coasts no further than usual.</summary>
    [Fact]
    public void A_long_frame_at_the_end_of_a_drag_does_not_throw_the_map()
    {
        float[] ways = [.. new[] { FRAME, .5, 1 }.Select(lastFrame => WayAfterDrag(lastFrame))];
        // The first way, with a last frame of usual length, is the measure for the other two.
        Assert.All(ways, way => Assert.InRange(way, .5f * ways[0], 1.1f * ways[0]));
    }

    [Fact]
    public void A_scripted_pan_ends()
    {
        TopDownCameraManager.EnableScriptedAnimation();
        TopDownCameraManager.Pan(new Vector3(8, 0, -4), 3);
        Run(4);
        Assert.Equal(8, m_Rig.Transform.Position.X, .11f);
        // A pan that was still running would pull the view away from here within the next second.
        TopDownCameraManager.SnapCamera(Vector3.Zero, isLocalSpace: false);
        Run(1);
        Assert.Equal(Vector3.Zero, m_Rig.Transform.Position);
    }

    /// <summary>A building that was clicked right after a flick must not slide away with its buttons.</summary>
    [Fact]
    public void A_pan_ends_where_it_leads_even_after_a_flick()
    {
        // A fast drag with a single frame of coasting, so the map is still sliding when the pan
        // begins.
        WayAfterDrag(FRAME, coasting: FRAME, pixelsPerSecond: 1500);
        TopDownCameraManager.Pan(Vector3.Zero, 3);
        Run(4);
        Assert.InRange(m_Rig.Transform.Position.Length(), 0, .11f);
    }

    [Fact]
    public void A_pan_takes_no_longer_on_a_slow_computer()
    {
        TopDownCameraManager.Pan(new Vector3(8, 0, -4), 3);
        // Five long frames make 1.5 seconds. The pan must have arrived by then, so it has to go by
        // the time that has passed and not by the number of frames.
        for (int frame = 0; frame < 5; frame++)
            Host.Step(.3);
        Assert.Equal(8, m_Rig.Transform.Position.X, .11f);
    }

    /// <summary>The panels cover the lower third and the upper sixth of the window.</summary>
    [Fact]
    public void Following_brings_the_thick_of_a_fight_between_the_panels_until_the_player_drags()
    {
        TopDownCameraManager.SetFreeView(new Rect(0, Display.Height / 3f, Display.Width, Display.Height / 2f));
        Vector3[] thick = [new(-16, 0, -14), new(-12, 0, -14)];
        // The two figures on the left weigh 4 together and the lone one far to the right weighs 3,
        // so the view belongs to the pair.
        Follow((thick[0], 2), (new Vector3(25, 0, 20), 3), (thick[1], 2));
        Run(3);
        Assert.All(thick, static place => Assert.True(TopDownCameraManager.IsInFreeView(place)));

        WayAfterDrag(FRAME);
        Vector3 dragged = m_Rig.Transform.Position;
        Run(2);
        // The fight has not moved and would still draw the view, so a view at rest shows that the
        // drag has ended the following.
        Assert.InRange(Vector3.Distance(dragged, m_Rig.Transform.Position), 0, .1f);
    }

    /// <summary>The panels cover the lower third and the upper sixth of the window. The usual distance is 50 m.</summary>
    [Theory]
    [InlineData(1, 32, 49)]
    [InlineData(3.8f, 44, 56)]
    public void Following_goes_as_near_as_the_whole_fight_allows(float size, float nearest, float farthest)
    {
        TopDownCameraManager.SetFreeView(new Rect(0, Display.Height / 3f, Display.Width, Display.Height / 2f));
        // The fight is twice the size deep. At size 1 it fits from nearer than the usual 50; at
        // 3.8 it is 7.6 deep and may need up to 56.
        Vector3[] fight = [new(1, 0, 0), new(0, 0, -size), new(0, 0, size)];
        // The fight is reported anew each second, and the view approaches step by step.
        for (int second = 0; second < 20; second++)
        {
            Follow([.. fight.Select(static place => (place, 1f))]);
            Run(1);
        }

        Assert.InRange(Distance, nearest, farthest);
        Assert.All(fight, static place => Assert.True(TopDownCameraManager.IsInFreeView(place)));
    }

    /// <summary>The land ends just beyond the fight.</summary>
    [Fact]
    public void A_fight_at_the_coast_is_shown_with_the_land_rather_than_the_sea()
    {
        const float COAST = 4;
        TopDownCameraManager.SetFreeView(new Rect(0, Display.Height / 3f, Display.Width, Display.Height / 2f));
        float before = ShowFight();
        TopDownCameraManager.PreferLand(static place => place.Z < COAST);
        float after = ShowFight();
        // The land lies below the coast on the screen. Showing more of it moves the view down, so
        // the fight appears higher than before, but it must stay below the upper panel, which
        // begins at 5/6.
        Assert.InRange(after, before + .05f, 5 / 6f);

        static float ShowFight()
        {
            for (int second = 0; second < 9; second++)
            {
                Follow((Vector3.Zero, 1), (new Vector3(2, 0, 0), 1));
                Run(1);
            }

            // The height of the fight in the window as a share, from 0 at the bottom to 1 at the
            // top.
            return TopDownCameraManager.GetCamera()!.ToScreen(Vector3.Zero).Y / Display.Height;
        }
    }

    [Fact]
    public void What_lies_ahead_does_not_push_a_fight_to_the_edge()
    {
        var free = new Rect(0, Display.Height / 3f, Display.Width, Display.Height / 2f);
        TopDownCameraManager.SetFreeView(free);
        var fight = new Vector3(21, 0, 0);
        for (int second = 0; second < 9; second++)
        {
            // By weight alone the middle would be at X = (6 * 21 - 20 - 21) / 8, about 10.6, and
            // the fight at 21 would stand far to the side.
            Follow((fight, 6), (new Vector3(-20, 0, 0), 1), (new Vector3(-21, 0, 1), 1));
            Run(1);
        }

        // The offset from the middle of the free part as a share of its width; its edges are at
        // -.5 and .5.
        float aside = (TopDownCameraManager.GetCamera()!.ToScreen(fight).X - free.Center.X) / free.Width;
        Assert.InRange(aside, -.3f, .3f);
    }

    [Fact]
    public void A_new_view_is_not_pulled_back_to_the_fight_that_was_followed()
    {
        Follow((new Vector3(-16, 0, -14), 1));
        Run(3);
        var elsewhere = new Vector3(4, 0, 2);
        TopDownCameraManager.SnapCamera(elsewhere, isLocalSpace: false);
        // The fight is still where it was, so following that had not ended would show as a drift
        // within these two seconds.
        Run(2);
        Assert.InRange(Vector3.Distance(elsewhere, m_Rig.Transform.Position), 0, .1f);
    }

    [Fact]
    public void The_wheel_zooms_and_a_locked_camera_ignores_input()
    {
        Input.Inject.Wheel(1);
        Run(2);
        // One notch towards the ground takes the distance from 50 to about 45.
        Assert.InRange(Distance, 43, 47);
        TopDownCameraManager.SetLocked(true);
        Input.Inject.Wheel(5);
        Run(1);
        // Five more notches would leave this range, so the lock must have swallowed them.
        Assert.InRange(Distance, 43, 47);
    }

    [Fact]
    public void Zooming_out_gathers_the_base_in_the_free_part_of_the_window()
    {
        var free = new Rect(100, 200, 800, 400);
        TopDownCameraManager.GatherFromFar([new Vector3(-30, 0, 12), new Vector3(10, 0, 12)], free, margin: 0, gathering: 60);
        // Far more notches than the zone allows, so the zoom ends at its farthest distance.
        Input.Inject.Wheel(-20);
        Run(3);
        // The middle between the two given points, which has to appear within 8 pixels of the free
        // part's centre at (500, 400).
        Vector3 seen = TopDownCameraManager.GetCamera()!.ToScreen(new Vector3(-10, 0, 12));
        Assert.InRange(Vector2.Distance(free.Center, new Vector2(seen.X, seen.Y)), 0, 8);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(960, 720)]
    [InlineData(1720, 720)]
    public void The_farthest_view_shows_all_land_clear_of_the_panels_in_windows_of_any_shape(int width, int height)
    {
        Display.Resize(width, height);
        // The middle of this land is at (3, 0, -6) and not under the settled view, so zooming out
        // alone would not show it evenly.
        Vector3[] land = [new(-12, 0, -22), new(-12, 0, 10), new(18, 0, 10), new(18, 0, -22)];
        // One panel in each corner of the window. The lower two are wider than the upper two, so
        // the free space is not symmetrical.
        Rect[] panels = [new(0, 0, 330, 110), new(0, height - 110, 250, 110), new(width - 330, 0, 330, 110), new(width - 250, height - 110, 250, 110)];
        TopDownCameraManager.ShowWhole(land, panels);
        Input.Inject.Wheel(-40);
        Run(3);
        Assert.All(land, corner =>
        {
            Vector3 seen = TopDownCameraManager.GetCamera()!.ToScreen(corner);
            var pixel = new Vector2(seen.X, seen.Y);
            Assert.True(new Rect(0, 0, width, height).Contains(pixel) && !Array.Exists(panels, panel => panel.Contains(pixel)), $"{corner} is at {pixel}");
        });
    }

    [Fact]
    public void Zooming_in_leaves_the_top_of_a_landmark_clear_of_the_panels()
    {
        var free = new Rect(100, 150, Display.Width - 200, Display.Height - 300);
        // The foot is 3.5 beyond the middle of the view and the top 7 above the ground. From a
        // height of 32, the top appears where ground 3.5 * 32 / 25, about 4.5, from the middle
        // would be, so the foot can be clear of the panels while the top isn't.
        var tower = new FollowedFigure(new Vector3(3, 0, -.5f), Width: 3, Height: 7, Weight: 1);
        TopDownCameraManager.KeepClear(() => tower, free);
        Input.Inject.Wheel(20);
        Run(3);
        Vector3 top = TopDownCameraManager.GetCamera()!.ToScreen(tower.Foot + Vector3.UnitY * tower.Height);
        Assert.True(free.Contains(new Vector2(top.X, top.Y)), $"It is at {top}");
    }

    [Theory]
    [InlineData(false, 50)]
    [InlineData(true, 45)]
    public void The_wheel_zooms_above_markers_but_not_above_the_HUD(bool isMarker, float expected)
    {
        SceneObject screen = World.CreateRect("Screen");
        screen.Add<Canvas>();
        // Four times the size of the window, so the pointer is over the plate wherever it is.
        SceneObject plate = World.CreateRect("Plate", screen.Transform);
        ((RectTransform)plate.Transform).SizeDelta = new Vector2(Display.Width, Display.Height) * 4;
        plate.Add<Image>();
        // The anchor is what makes the plate a marker in the world. The wheel then works through
        // it and reaches about 45; without the anchor the plate belongs to the HUD, and the
        // distance stays at 50.
        if (isMarker)
            plate.Add<Core.UI.UIWorldAnchor>();
        Run(.1);
        Input.Inject.Wheel(1);
        Run(2);
        Assert.Equal(expected, Distance, 2f);
    }

    /// <summary>The tutorial widens the view once, and the same zone is opened again and again.</summary>
    [Fact]
    public void A_limit_on_the_zoom_ends_with_its_cause()
    {
        TopDownCameraManager.ZoomTo(60);
        Run(.1f);
        // The view glides to the new distance instead of jumping there.
        Assert.InRange(Distance, 50, 55);
        Input.Inject.Wheel(20);
        Run(2);
        // Twenty notches towards the ground would reach 32, but ZoomTo has also made 60 the
        // nearest distance.
        Assert.InRange(Distance, 59.9f, 60.2f);
        TopDownCameraManager.ReleaseZoom();
        Input.Inject.Wheel(20);
        Run(2);
        // With the limit released, the same notches reach the zone's own nearest distance again.
        Assert.Equal(32, Distance, .1f);
    }

    /// <summary>The panels cover the lower third and the upper sixth of the window.</summary>
    [Theory]
    [InlineData(3, 0, 2, "stays")]
    [InlineData(3, -14, 4, "moves")]
    [InlineData(-2, 3, 6, "moves and zooms out")]
    [InlineData(0, 0, 14, "shows the near side")]
    [InlineData(0, 0, 14, "shows the far side, which comes first")]
    public void Framing_brings_the_ground_between_the_panels_with_the_least_change(float x, float z, float size, string expected)
    {
        var free = new Rect(0, Display.Height / 3f, Display.Width, Display.Height / 2f);
        var centre = new Vector3(x, 0, z);
        // The near corner on the left comes first, then the far one on the right.
        Vector3[] corners = [centre - new Vector3(size, 0, size), centre + new Vector3(size, 0, size)];
        // If the area is too large for the free part, the point given first wins. The last two
        // cases frame the same square of 28 by 28 and differ only in this order.
        bool isFarFirst = expected.StartsWith("shows the far", StringComparison.Ordinal);
        TopDownCameraManager.Frame(isFarFirst ? [.. corners.Reverse()] : corners, 0, free);
        Run(6);

        // Measured with the unreversed array, so low is the near corner in each case.
        Vector3 low = TopDownCameraManager.GetCamera()!.ToScreen(corners[0]), high = TopDownCameraManager.GetCamera()!.ToScreen(corners[1]);
        Assert.True(low.X > -1 && high.X < free.Right + 1);
        // Each of these comparisons works both ways: the side that loses has to be really outside,
        // and a view that is expected to move must not stand still. One pixel of tolerance is
        // allowed.
        Assert.Equal(!isFarFirst, low.Y > free.Y - 1);
        Assert.Equal(expected != "shows the near side", high.Y < free.Top + 1);
        Assert.Equal(expected == "stays", m_Rig.Transform.Position == new Vector3(3, 0, -4));
        // Moving is preferred to zooming out, so the distance grows only if the area doesn't fit
        // from 50.
        Assert.Equal(expected is "stays" or "moves", Distance < 50.2f);
        Assert.InRange(Distance, 50, 68);
    }

    /// <summary>The place that should be in the middle is far away from the group.</summary>
    [Theory]
    [InlineData(2, 40, 40.2f)]
    [InlineData(9, 51, 67)]
    public void An_approach_shows_a_whole_group_from_head_to_foot(float size, float nearest, float farthest)
    {
        // In perspective, heads at the edge lean outwards.
        const float TOLERANCE = 12;
        var free = new Rect(100, 60, Display.Width - 200, Display.Height - 200);
        // The fourth point is 3 above the ground, like the head of someone who stands at the far
        // side.
        Vector3[] points = [new(-size, 0, 0), new(size, 0, 0), new(0, 0, -size), new(0, 3, size)];
        TopDownCameraManager.Approach(points, new Vector3(30, 0, 0), free, .2f);
        Run(6);

        // The small group stops the approach at 40, short of the zone's nearest 32. The large one
        // needs more than the usual 50.
        Assert.InRange(Distance, nearest, farthest);
        Assert.All(points.Select(TopDownCameraManager.GetCamera()!.ToScreen), seen =>
        {
            Assert.InRange(seen.X, free.X - TOLERANCE, free.Right + TOLERANCE);
            Assert.InRange(seen.Y, free.Y - TOLERANCE, free.Top + TOLERANCE);
        });
    }

    /// <summary>The view moves for seconds after a mode change, and on a slow computer far in each frame. Only a flick ends with the tap.</summary>
    [Theory]
    [InlineData("zoom")]
    [InlineData("pan")]
    [InlineData("coast")]
    public void A_tap_hits_what_the_player_saw_while_the_view_moves(string movement)
    {
        const double SLOW_FRAME = .3;
        Vector3? tapped = null;
        // The pixel is turned into a place on the ground when the handler runs, so the answer
        // depends on the view that is in force at that moment.
        GestureProcessor.AddTapEventHandler(at => tapped = m_Rig.ScreenToGround(at));
        if (movement == "zoom")
            TopDownCameraManager.Zoom();
        else if (movement == "pan")
            TopDownCameraManager.Pan(Vector3.Zero, 3);
        else
            WayAfterDrag(FRAME, coasting: FRAME);
        // Away from the middle of the window, since a zoom alone leaves the ground in the middle
        // where it is.
        Input.Inject.Move(new Vector2(200, 600));
        Host.Step(SLOW_FRAME);
        Vector3 seen = m_Rig.ScreenToGround(new Vector2(200, 600));
        // Press and release both come between two frames, while the player still sees the view of
        // the last one. The next step may move the view on, but must judge the tap by what was
        // seen.
        Input.Inject.Press();
        Input.Inject.Release();
        Host.Step(SLOW_FRAME);
        Host.Step(SLOW_FRAME);

        Assert.Equal(seen, tapped);
        Run(.5);
        // Zoom and pan go on after the tap, so other ground lies under the pixel half a second
        // later. A coasting map is stopped by the tap and stays.
        Assert.Equal(movement == "coast", seen == m_Rig.ScreenToGround(new Vector2(200, 600)));
    }

    /// <summary>The way that the camera travels, not only its reach, makes a shake feel wild.</summary>
    [Fact]
    public void A_shake_is_as_strong_at_any_frame_rate()
    {
        Transform shake = PrepareShake(new ShakeSettings { displacement = 1, duration = 5 });

        float[] ways = [.. new[] { 30, 60, 144, 240 }.Select(rate => WayOfShake(shake, rate))];

        // The longest way may be at most 1.6 times the shortest, although one rate has eight times
        // as many frames as another.
        Assert.InRange(ways.Max() / ways.Min(), 1, 1.6f);
        // The shake lasts five seconds and was watched for six, so the camera has to be back
        // exactly at its place.
        Assert.Equal(Vector3.Zero, shake.LocalPosition);
    }

    [Fact]
    public void A_small_shake_leaves_a_great_one_alone()
    {
        // The settings are picked by amount, the small one first and the large one third. The
        // small shake lasts .2 s and the large one 2 s.
        Transform shake = PrepareShake(
            new ShakeSettings { displacement = .1f, duration = .2f }, new ShakeSettings(), new ShakeSettings { displacement = 5, duration = 2 });
        TopDownCameraManager.ShakeCamera(ShakeAmount.Large);
        Run(.2);

        TopDownCameraManager.ShakeCamera(ShakeAmount.Small);

        Run(.5);
        // The large shake is now .7 s old, and the small one would have ended .3 s ago. Had it
        // replaced the large one, the camera would be at rest.
        Assert.NotEqual(Vector3.Zero, shake.LocalPosition);
    }

    private Transform PrepareShake(params ShakeSettings[] settings)
    {
        Transform shake = World.Create("Shake").Transform;
        // The fields are set by name, so renaming them in the manager breaks this helper when it
        // runs and not when it is compiled.
        AuthoredType type = AuthoredType.Of(typeof(TopDownCameraManager));
        type.Find("m_ShakeTransform")!.Set(m_Rig, shake);
        type.Find("m_ShakeSettings")!.Set(m_Rig, settings);
        return shake;
    }

    /// <returns>How far the map coasts when it is let go.</returns>
    private float WayAfterDrag(double lastFrame, double coasting = 2, float pixelsPerSecond = 60)
    {
        // The same starting place for each call, since the results are compared with one another.
        m_Rig.Transform.Position = Vector3.Zero;
        Input.Inject.Move(new Vector2(640, 360));
        Run(FRAME);
        Input.Inject.Press();
        Run(FRAME);
        float x = 640;
        for (int i = 0; i < 20; i++)
        {
            // The last of the 20 frames alone gets the special length.
            double frame = i == 19 ? lastFrame : FRAME;
            // The step grows with the frame, so the speed stays the same: at 60 pixels a second, a
            // last frame of .5 s moves the pointer by 30 pixels.
            Input.Inject.Move(new Vector2(x -= pixelsPerSecond * (float)frame, 360));
            Host.Step(frame);
        }

        // Measured at the release, so that the drag itself is not part of the result.
        float released = m_Rig.Transform.Position.X;
        Input.Inject.Release();
        Run(coasting);
        return m_Rig.Transform.Position.X - released;
    }

    private static float WayOfShake(Transform shake, int rate)
    {
        TopDownCameraManager.ShakeCamera(0);
        float way = 0;
        // Six seconds, one more than the shake of the calling test lasts, so its fading out is
        // included.
        for (int frame = 0; frame < 6 * rate; frame++)
        {
            Vector3 before = shake.LocalPosition;
            Host.Step(1.0 / rate);
            // Adds up the movement from frame to frame; the greatest displacement would not show
            // how restless the shake is.
            way += Vector3.Distance(before, shake.LocalPosition);
        }

        return way;
    }

    /// <summary>The first figure is the heart of the fight.</summary>
    private static void Follow(params (Vector3 Place, float Weight)[] figures)
    {
        // The panels are passed here as covered areas, the lower third and the upper sixth, which
        // leaves the same free part that the tests give to SetFreeView. At least one figure is
        // needed, because the first supplies the centre.
        var lower = new Rect(0, 0, Display.Width, Display.Height / 3f);
        TopDownCameraManager.Follow(
            [.. figures.Select(static figure => new FollowedFigure(figure.Place, 0, 0, figure.Weight))], figures[0].Place, Vector3.Zero, [],
            [lower, new Rect(0, Display.Height * 5 / 6f, Display.Width, Display.Height / 6f)], pace: 1);
    }

    private static TopDownCameraManager MakeRig()
    {
        SceneObject rig = World.Create("Rig");
        // The rig stays inactive until its zoom transform is set, so the manager does not begin
        // without it.
        rig.Active = false;
        Transform distance = World.Create("Distance", rig.Transform).Transform;
        // A quarter turn around X makes the camera look straight down.
        distance.LocalEuler = new Vector3(90, 0, 0);
        World.Create("Camera", distance).Add<Camera>().IsMain = true;
        var manager = rig.Add<TopDownCameraManager>();
        AuthoredType.Of(typeof(TopDownCameraManager)).Find("m_ZoomTransform")!.Set(manager, distance);
        rig.Active = true;
        return manager;
    }

    private static void Run(double seconds)
    {
        // A part of a frame counts as a whole one, so even the shortest time above zero steps the
        // engine once.
        for (int frame = 0; frame < seconds / FRAME; frame++)
            Host.Step(FRAME);
    }

    /// <summary>Outside any game mode the camera uses the zone "None".</summary>
    private sealed class OneZone : ISheetSource
    {
        /// <summary>
        /// Other sheets don't exist for the game here. The expected numbers of the tests come from
        /// this entry: the start at (3, 0, -4), the distances 32, 50 and 68, and the border at 36.
        /// </summary>
        public byte[]? Read(string sheetName) => sheetName != "CameraPositionData" ? null : Nrbf.Write(new List<TopDownCameraData>
        {
            new() { CameraZoneID = "None", MaxX = 36, MaxZ = 36, MinZ = -36, MinZoom = 32, DefaultZoom = 50, MaxZoom = 68, XPosition = 3, ZPosition = -4 },
        });
    }
}
