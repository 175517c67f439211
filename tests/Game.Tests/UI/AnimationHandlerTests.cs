namespace Ironvale.Game.Tests;

public sealed class AnimationHandlerTests : InterfaceTest
{
    private readonly List<string> m_Heard = [];

    /// <summary>Content of 0.5 s, events at the start, after 0.3 s, and at the end.</summary>
    [Theory]
    [InlineData(0, 0, 1, "start zero mid last end")]
    [InlineData(.2f, 0, .25, "zero start")]
    [InlineData(.2f, 0, 1, "zero start mid last end")]
    [InlineData(0, 3, .1, "zero")]
    [InlineData(0, 3, .15, "zero start")]
    public void Events_fire_in_order(float delay, uint frames, double seconds, string expected)
    {
        UIAlphaAnimationHandler handler = MakeHandler();
        Set(handler, ("StartDelay", delay), ("StartFrameDelay", frames));
        handler.PlayAnimation();
        Run(seconds);

        Assert.Equal(expected, string.Join(' ', m_Heard));
    }

    [Fact]
    public void Guaranteed_events_fire_even_when_the_animation_is_killed()
    {
        UIAlphaAnimationHandler handler = MakeHandler(), child = MakeHandler(), other = MakeHandler();
        Set(handler, ("AnimationTree", new AnimationTreeNode[]
        {
            new() { Handler = child, Timing = .4f, Guaranteed = true },
            new() { Handler = other, Timing = .4f },
        }));
        handler.PlayAnimation();
        Run(.1);
        m_Heard.Clear();
        handler.KillAnimation();

        Assert.Equal("zero start mid last end", string.Join(' ', m_Heard.Order().Distinct().OrderBy("zero start mid last end".IndexOf)));
        Assert.False(handler.IsPlaying());
        Assert.True(child.IsPlaying());
        Assert.False(other.IsPlaying());
        Assert.True(handler.IsTreePlaying());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1.2f)]
    [InlineData(2, 1.4f)]
    public void Magnitude_exaggerates_a_movement(float magnitude, float expected)
    {
        var curve = Curve.Through((0, 1), (.5f, 1.2f), (1, 1));
        var handler = Make<UIScaleAnimationHandler>(
            null, ("Magnitude", magnitude), ("Animation", new UIScaleAnimation { XScaleCurve = curve, YScaleCurve = curve }));
        Transform target = World.Create("Target").Transform;
        handler.SetTarget(target);
        handler.PlayAnimation();
        Run(.5);

        Assert.Equal(expected, target.LocalScale.X, .01f);
    }

    [Fact]
    public void A_flight_takes_as_long_as_its_speed_says_and_arrives_even_when_it_is_cut_short()
    {
        var record = new UITranslateToAnimation { ContentDuration = -1, Speed = 500 };
        World.Copy(record);
        RectTransform from = At(100, 100), to = At(350, 100), icon = At(0, 0);
        var handler = Make<UITranslateToAnimationHandler>(null, ("Animation", record), ("Target", icon), ("AnimateFrom", from), ("AnimateTo", to));
        handler.PlayAnimation();

        Assert.Equal(.5f, handler.GetTotalDuration(), .001f);

        Run(.25);
        Assert.Equal(225, icon.Position.X, 20f);

        handler.KillAnimation();
        Assert.Equal(350, icon.Position.X, .1f);
    }

    [Theory]
    [InlineData(300, 0)]
    [InlineData(-300, 0)]
    [InlineData(200, -200)]
    public void A_flight_that_faces_its_way_points_to_its_end_from_start_to_arrival(float x, float y)
    {
        var record = new UITranslateToAnimation { ContentDuration = .5f, FacesWay = true };
        RectTransform icon = At(0, 0);
        var handler = Make<UITranslateToAnimationHandler>(
            null, ("Animation", record), ("Target", icon), ("AnimateFrom", At(400, 400)), ("AnimateTo", At(400 + x, 400 + y)));
        handler.PlayAnimation();
        for (int i = 0; i < 6; i++)
        {
            Vector3 up = Vector3.Transform(Vector3.UnitY, icon.LocalRotation);
            Assert.Equal(1, Vector3.Dot(up, Vector3.Normalize(new Vector3(x, y, 0))), .01f);
            Run(.1);
        }
    }

    private static RectTransform At(float x, float y)
    {
        var rect = (RectTransform)World.CreateRect("Place").Transform;
        rect.Position = new Vector3(x, y, 0);
        return rect;
    }

    private UIAlphaAnimationHandler MakeHandler()
    {
        var handler = Make<UIAlphaAnimationHandler>(null, ("Animation", new UIAlphaAnimation { ContentDuration = .5f }));
        handler.SetTarget(handler.Object.Add<Group>());
        handler.OnAnimationStartEvent.Add(() => m_Heard.Add("start"));
        handler.OnAnimationEndEvent.Add(() => m_Heard.Add("end"));
        handler.AddAnimationEvent(0, () => m_Heard.Add("zero"));
        handler.AddAnimationEvent(.3f, () => m_Heard.Add("mid"));
        handler.AddAnimationEvent(-1, () => m_Heard.Add("last"));
        return handler;
    }
}
