namespace Ironvale.Game.Tests;

public sealed class CameraTests : GameTest
{
    private readonly TopDownCameraManager m_Rig;
    private readonly Transform m_Distance;

    public CameraTests()
    {
        DBManager.Source = new OneZone();
        Scenes.Create("Test");
        m_Rig = MakeRig();
        m_Distance = m_Rig.Transform.Child(0);
        LoadingManager.Get().RequestPostLoadStart();
        Run(6);
    }

    private float Distance => m_Distance.LocalPosition.Y;

    [Fact]
    public void The_view_glides_from_far_to_its_usual_distance()
    {
        Assert.InRange(Distance, 50, 50.2f);
        Assert.Equal(new Vector3(3, 0, -4), m_Rig.Transform.Position);
        TopDownCameraManager.Zoom();
        Run(6);
        Assert.InRange(Distance, 32, 32.2f);
    }

    [Fact]
    public void In_a_wide_window_the_initial_zoom_ends_inside_the_zone()
    {
        Display.Resize(5120, 1080);
        World.DestroyNow(m_Rig.Object);
        TopDownCameraManager rig = MakeRig();
        Run(.2);
        float start = rig.Transform.Position.X;
        Run(6);
        Assert.Equal(start, rig.Transform.Position.X, .1f);
    }

    [Fact]
    public void Dragging_pans_with_inertia_but_never_out_of_the_zone()
    {
        Vector3 before = m_Rig.Transform.Position;
        Input.Inject.Move(new Vector2(640, 360));
        Input.Inject.Press();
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
        Assert.Equal(36 - halfWidth, m_Rig.Transform.Position.X, .2f);
    }

    [Fact]
    public void The_wheel_zooms_and_a_locked_camera_ignores_input()
    {
        Input.Inject.Wheel(1);
        Run(2);
        Assert.InRange(Distance, 43, 47);
        TopDownCameraManager.SetLocked(true);
        Input.Inject.Wheel(5);
        Run(1);
        Assert.InRange(Distance, 43, 47);
    }

    /// <summary>The way that the camera travels, not only its reach, makes a shake feel wild.</summary>
    [Fact]
    public void A_shake_is_as_strong_at_any_frame_rate()
    {
        Transform shake = World.Create("Shake").Transform;
        AuthoredType type = AuthoredType.Of(typeof(TopDownCameraManager));
        type.Find("m_ShakeTransform")!.Set(m_Rig, shake);
        type.Find("m_ShakeSettings")!.Set(m_Rig, new[] { new ShakeSettings { displacement = 1, duration = 5 } });

        float[] ways = [.. new[] { 30, 60, 144, 240 }.Select(rate => WayOfShake(shake, rate))];

        Assert.InRange(ways.Max() / ways.Min(), 1, 1.6f);
        Assert.Equal(Vector3.Zero, shake.LocalPosition);
    }

    private static float WayOfShake(Transform shake, int rate)
    {
        TopDownCameraManager.ShakeCamera(0);
        float way = 0;
        for (int frame = 0; frame < 6 * rate; frame++)
        {
            Vector3 before = shake.LocalPosition;
            Host.Step(1.0 / rate);
            way += Vector3.Distance(before, shake.LocalPosition);
        }

        return way;
    }

    private static TopDownCameraManager MakeRig()
    {
        SceneObject rig = World.Create("Rig");
        rig.Active = false;
        Transform distance = World.Create("Distance", rig.Transform).Transform;
        distance.LocalEuler = new Vector3(90, 0, 0);
        World.Create("Camera", distance).Add<Camera>().IsMain = true;
        var manager = rig.Add<TopDownCameraManager>();
        AuthoredType.Of(typeof(TopDownCameraManager)).Find("m_ZoomTransform")!.Set(manager, distance);
        rig.Active = true;
        return manager;
    }

    private static void Run(double seconds)
    {
        for (int frame = 0; frame < seconds / FRAME; frame++)
            Host.Step(FRAME);
    }

    /// <summary>Outside any game mode the camera uses the zone "None".</summary>
    private sealed class OneZone : ISheetSource
    {
        public byte[]? Read(string sheetName) => sheetName != "CameraPositionData" ? null : Nrbf.Write(new List<TopDownCameraData>
        {
            new() { CameraZoneID = "None", MaxX = 36, MaxZ = 36, MinZ = -36, MinZoom = 32, DefaultZoom = 50, MaxZoom = 68, XPosition = 3, ZPosition = -4 },
        });
    }
}
