/*
 * Checks how a figure plays, queues and replaces animations on a child image, and how skins change
 * that image. The constructor sets up one image, "Arm", resting at x = 10, with an animation that
 * moves it by up to 1 and another that fades it in. Names of ended animations are collected in
 * m_Ended, and Advance steps the engine at 60 frames per second.
 */
namespace Ironvale.Engine.Tests;

public sealed class SpriteFigureTests : UiTest
{
    private readonly List<string> m_Ended = [];
    private readonly SpriteFigure m_Figure;
    private readonly Image m_Arm;

    public SpriteFigureTests()
    {
        m_Arm = World.CreateRect("Arm", Root).Add<Image>();
        m_Arm.Rect.AnchoredPosition = new Vector2(10, 0);
        m_Figure = Add<SpriteFigure>(Root);
        m_Figure.Skins = [new FigureSkin { Name = "Black", Parts = [new FigureSkinPart { Joint = "Arm", Tint = Color.Black }] }];
        m_Figure.Animations =
        [
            new FigureAnimation { Name = "Move", Duration = 1, Joints = [new FigureKeys { Joint = "Arm", X = Curve.Linear }] },
            new FigureAnimation { Name = "Fade", Duration = 1, Joints = [new FigureKeys { Joint = "Arm", Alpha = Curve.Linear }] },
        ];
        m_Figure.Ended += m_Ended.Add;
    }

    [Fact]
    public void A_queued_loop_takes_over_from_the_rest_pose_and_never_ends()
    {
        m_Figure.InitialSkin = "Black";
        m_Figure.StartAnimation = "Move";
        m_Figure.Reinitialise();
        m_Figure.Queue(0, "Fade", loop: true);

        Advance(.5f);
        Assert.Equal(10.5f, m_Arm.Rect.AnchoredPosition.X, .05f);

        // Move ends at 1 and Fade then runs for 2.25 loops, hence an alpha of .25. Fade has no
        // curve for x, so the arm must be back at exactly 10 rather than at Move's last 11.
        Advance(2.75f);
        Assert.Equal(["Move"], m_Ended);
        Assert.Equal(10, m_Arm.Rect.AnchoredPosition.X);
        Assert.Equal(0, m_Arm.Color.R);
        Assert.Equal(.25f, m_Arm.Color.A, .05f);
    }

    [Fact]
    public void A_replaced_animation_does_not_end_and_the_last_one_ends_once_and_holds_its_pose()
    {
        m_Figure.Set(0, "Fade");
        m_Figure.Queue(0, "Fade");
        Advance(.5f);

        // Set drops the running Fade and the queued one, so neither is reported as ended.
        m_Figure.Set(0, "Move");
        Advance(3);

        Assert.Equal(["Move"], m_Ended);
        Assert.Equal(11, m_Arm.Rect.AnchoredPosition.X);
    }

    [Fact]
    public void A_sprite_set_by_other_code_stays_and_returns_after_a_skin()
    {
        Sprite own = Sprite.Of(new Texture(1, 1)), worn = Sprite.Of(new Texture(1, 1));
        m_Figure.Skins = [new FigureSkin { Name = "Worn", Parts = [new FigureSkinPart { Joint = "Arm", Sprite = worn }] }];
        m_Figure.Set(0, "Move");
        // Replaces the sprite behind the figure's back, after the figure was set up. The rounds
        // without a matching skin expect this one, so the figure must not restore what it saw
        // earlier.
        m_Arm.Sprite = own;

        foreach ((string skin, Sprite expected) in new[] { ("", own), ("Worn", worn), ("", own) })
        {
            m_Figure.InitialSkin = skin;
            m_Figure.Reinitialise();
            Advance(.1f);
            Assert.Same(expected, m_Arm.Sprite);
        }
    }

    private static void Advance(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
            Host.Step(1 / 60.0);
    }
}
