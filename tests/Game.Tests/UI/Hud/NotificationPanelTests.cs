/*
 * Drives a NotificationPanel through its countdown, its closing and refused notices. The
 * constructor wires a fresh panel with a .1 second fade for each test and steps frames so that it
 * has started. The tests then advance time with Run, since closing and the callback that follows
 * it take frames.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

public sealed class NotificationPanelTests : InterfaceTest
{
    private readonly NotificationPanel m_Panel;
    private readonly Text m_Message;
    private readonly Text m_Timer;

    public NotificationPanelTests()
    {
        Image picture = Make<Image>(null);
        m_Message = Make<Text>(picture.Transform);
        m_Timer = Make<Text>(picture.Transform);
        m_Panel = Make<NotificationPanel>(
            null, ("Type", ScreenType.NotificationPanel), ("Depth", ScreenDepth.Top), ("Panel", picture), ("Message", m_Message), ("TimerText", m_Timer));
        Animate(m_Panel.Object, .1f);
        Run(.1);
    }

    [Fact]
    public void A_timed_notice_counts_down_and_closes_itself()
    {
        m_Panel.ShowTimedNotification("wait", 3);
        // Both readings fit the whole seconds left plus one: 3 left gives 4, 1.5 left gives 2.
        Assert.Equal("4...", m_Timer.Value);

        Run(1.5);
        Assert.Equal("2...", m_Timer.Value);

        Run(2);
        Assert.False(m_Panel.IsOpen());
    }

    /// <summary>A second notice is dropped while one is shown, but the callback may show the next.</summary>
    [Fact]
    public void One_notice_at_a_time_each_with_its_own_callback()
    {
        var heard = new List<string>();
        m_Panel.ShowNotification("one", () =>
        {
            heard.Add("one");
            m_Panel.ShowNotification("three", () => heard.Add("three"));
        });
        m_Panel.ShowNotification("two", () => heard.Add("two"));
        Assert.Equal("one", m_Message.Value);

        m_Panel.CloseNotification();
        // Refused as well, because "one" is still fading out; its callback runs once that ends,
        // when "three" is accepted.
        m_Panel.ShowNotification("while it closes", () => heard.Add("while it closes"));
        Run(.5);
        Assert.Equal("three", m_Message.Value);
        Assert.True(m_Panel.IsOpen());
        Assert.Equal(["one"], heard);

        // A plain Close must deliver the callback too.
        m_Panel.Close();
        Run(.5);
        Assert.Equal(["one", "three"], heard);
    }
}
