/*
 * Exercises what appears on top of a page or the world: toasts, tooltips, confirmation and server
 * screens, icon bursts and world anchors. The Make helpers at the end assemble the elements by
 * hand, and some keep the root inactive until its parts are wired, so that no component starts
 * half filled. Tests then open something, inject clicks or keys, and let Run pass enough frames
 * for fades and queues. ToastScreen and ServerScreen are reached through static members, so their
 * objects are built first, except where the missing one is the point.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

public sealed class NoticeTests : InterfaceTest
{
    [Fact]
    public void Toasts_wait_for_each_other_and_for_open_menus()
    {
        Text text = MakeToastScreen();
        TestScreen menu = MakeScreen(ScreenType.FREE1);
        Run(.1);
        menu.Open(skipAnimation: true);
        ToastScreen.QueueToast(new ToastData { desc = "one" });
        ToastScreen.QueueToast("two");
        ToastScreen.QueueToast("two");
        // Longer than a toast stays up, so a queue that ran on behind the menu would have used up
        // "one" by now.
        Run(3);
        Assert.Equal("", text.Value);

        menu.Close(skipAnimation: true);
        Run(.2);
        Assert.Equal("one", text.Value);

        Run(2);
        Assert.Equal("one", text.Value);

        // The change comes between 2.2 and 2.8 seconds after the menu closed.
        Run(.6);
        Assert.Equal("two", text.Value);

        // The click dismisses "two" early. Nothing may follow it, so the equal text queued twice
        // must have been taken once.
        Input.Inject.Click(new Vector2(600, 300));
        Run(.3);
        Assert.False(text.Object.ActiveInTree);
    }

    [Fact]
    public void A_toast_without_a_place_for_toasts_is_dropped()
    {
        ToastScreen.QueueToast(new ToastData { desc = "lost" });

        Assert.Contains("lost", Assert.Single(Lines, line => line.Kind == LogKind.Warning).Text);
    }

    /// <summary>The same id again closes a tooltip, another one moves it. It never leaves the window.</summary>
    [Fact]
    public void A_tooltip_opens_at_its_point_and_inside_the_window()
    {
        SimpleTooltip tip = MakeTooltip();
        var rect = (RectTransform)tip.Transform;
        tip.OpenTooltip(new SimpleTooltipData("a") { title = "A", position = new Vector3(600, 300, 0) });
        // The pivot of (.5, -.2) centres the 100 by 50 box on the point and lifts it by a fifth of
        // its height: 600 - 50 = 550 and 300 + 10 = 310.
        Assert.Equal(new Rect(550, 310, 100, 50), rect.ScreenRect);

        for (int i = 0; i < 2; i++)
        {
            // Unbounded, the box would start at (1220, 710); it is pushed back until its right
            // edge is at 1264 and its top at 690. The second round uses another id, so the open
            // tooltip is placed again and must not drift.
            tip.OpenTooltip(new SimpleTooltipData($"corner{i}") { title = "B", position = new Vector3(1270, 700, 0) });
            Assert.Equal(new Rect(1164, 640, 100, 50), rect.ScreenRect);
        }

        // This id was the last one opened, so the call closes the tooltip and needs no position.
        tip.OpenTooltip(new SimpleTooltipData("corner1") { title = "B" });
        Run(.1);
        Assert.False(tip.IsOpen());
    }

    [Fact]
    public void A_click_on_something_else_moves_the_tooltip_there()
    {
        SimpleTooltip tip = MakeTooltip();
        foreach (string place in new[] { "200", "600" })
        {
            Image face = Make<Image>(tip.Transform.Parent);
            face.Rect.AnchorMin = Vector2.Zero;
            face.Rect.AnchorMax = Vector2.Zero;
            face.Rect.SizeDelta = new Vector2(50);
            face.Rect.AnchoredPosition = new Vector2(float.Parse(place), 100);
            // The place doubles as id and title, so a repeated click on one button repeats the id.
            // The tooltip opens around (900, 500), where it covers neither button.
            face.Object.Add<Button>().Clicked.Add(() => tip.OpenTooltip(new SimpleTooltipData(place) { title = place, position = new Vector3(900, 500, 0) }));
        }

        Assert.Equal("200", TitleAfterClick(200));
        Assert.Equal("600", TitleAfterClick(600));
        // The second click on the same button closes the tooltip, while the click before it moved
        // the tooltip over from the other button.
        Assert.Equal("none", TitleAfterClick(600));

        string TitleAfterClick(float x)
        {
            Input.Inject.Click(new Vector2(x, 100));
            Run(.3);
            return tip.IsOpen() ? tip.Title!.Value : "none";
        }
    }

    [Fact]
    public void Escape_closes_a_tooltip_and_only_then_its_page()
    {
        TestScreen page = MakeScreen(ScreenType.FREE1);
        SimpleTooltip tip = MakeTooltip();
        Run(.1);
        page.Open(skipAnimation: true);
        tip.OpenTooltip(new SimpleTooltipData("a") { title = "A" });
        Run(.2);

        // The first press takes the tooltip and leaves the page open; the second finds no tooltip
        // and closes the page.
        foreach (bool isPageLeft in new[] { true, false })
        {
            Input.Inject.Press(Key.Escape);
            Run(.2);
            Assert.Equal((false, isPageLeft), (tip.IsOpen(), page.IsOpen()));
        }
    }

    [Fact]
    public void A_double_click_answers_once()
    {
        ConfirmationScreen popup = MakeQuestionBox();
        Animate(popup.Object, .2f);
        Image face = Make<Image>(popup.Transform);
        // The button fills the popup, so that the clicks at (600, 300) hit it.
        face.Rect.Fill();
        face.Object.Add<Button>().Clicked.Add(popup.OnConfirmButtonClicked);
        int answers = 0;
        // The second round shows that whatever blocks a repeated answer is lifted when the popup
        // opens again.
        for (int question = 1; question <= 2; question++)
        {
            popup.Open(new ConfirmationInfo { ConfirmButtonCallback = () => answers++ });
            Run(.5);
            Input.Inject.Click(new Vector2(600, 300));
            // .07 is shorter than the .2 second fade, so the second click falls on a popup that is
            // still closing.
            Run(.07);
            Input.Inject.Click(new Vector2(600, 300));
            Run(.5);

            Assert.Equal(question, answers);
            Assert.False(popup.Object.Active);
        }
    }

    [Fact]
    public void An_answer_may_ask_the_next_question()
    {
        ConfirmationScreen popup = MakeQuestionBox();
        // The callback reopens the popup that is just being answered, so finishing the first
        // answer must not hide the second question.
        popup.Open(new ConfirmationInfo { ConfirmButtonCallback = () => popup.Open(new ConfirmationInfo { LocalizedTitleText = "Sure?" }) });
        popup.OnConfirmButtonClicked();
        Run(.1);

        Assert.True(popup.Object.Active);
        Assert.Equal("Sure?", popup.TitleText!.Value);

        // The second question has no callback; confirming it just closes the popup, and at once,
        // since no fade was added.
        popup.OnConfirmButtonClicked();
        Assert.False(popup.Object.Active);
    }

    /// <summary>The screen stays hidden for the whole session, so a broken text would only be noticed when it is needed.</summary>
    [Fact]
    public void A_lost_connection_is_shown_and_can_be_confirmed()
    {
        SceneObject home = MakeServerScreen();
        bool isRetried = false;
        // The screen was activated when it was built, so it must have hidden itself.
        Assert.False(home.Active);

        ServerScreen.Open(default, () => isRetried = true);

        Assert.True(ServerScreen.IsOpen());
        // Both buttons carry a label, but only an accept callback was passed, so the reject button
        // must not be listed.
        Assert.Equal(["Text_BTN_Accept"], home.GetAllBelow<Button>().Select(button => button.Object.GetBelow<Text>()!.Value));

        ServerScreen.Get()!.ButtonAccept();
        Run(.1);

        Assert.True(isRetried);
        Assert.False(ServerScreen.IsOpen());
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 3)]
    public void A_burst_reports_every_arrival_and_its_end(int icons, int arrivals)
    {
        WorldUINotificationManager notices = MakeNotices();
        RectTransform counter = Make<Image>(null).Rect;
        int arrived = 0, ended = 0;
        // An end reported before the expected arrivals adds 100, and a repeated end adds again, so
        // a total of 1 proves a single end at the right time. With no icons the end must still
        // come.
        notices.SpawnIconExplosion(null, counter, null, icons, () => arrived++, () => ended += arrived == arrivals ? 1 : 100, ScreenDepth.Top);
        Run(2);

        Assert.Equal((arrivals, 1), (arrived, ended));
        Assert.Empty(Problems);
    }

    [Fact]
    public void An_anchor_keeps_its_position_when_its_target_is_destroyed()
    {
        SceneObject eye = World.Create("Eye"), house = World.Create("House");
        eye.Transform.Position = new Vector3(0, 0, -20);
        eye.Add<Camera>().IsMain = true;
        house.Transform.Position = new Vector3(2, 1, 0);
        var anchor = Make<Game.Core.UI.UIWorldAnchor>(Make<Image>(null).Transform);
        anchor.Anchor(house.Transform, Vector3.Zero);
        Run(.1);
        Vector2 place = ((RectTransform)anchor.Transform).AnchoredPosition;
        World.DestroyNow(house);
        Run(.1);

        // Guards the comparison below: an anchor that was never placed would also keep its
        // position.
        Assert.NotEqual(Vector2.Zero, place);
        Assert.Equal(place, ((RectTransform)anchor.Transform).AnchoredPosition);
    }

    [Fact]
    public void An_anchor_follows_the_camera_in_the_frame_in_which_it_moves()
    {
        SceneObject eye = World.Create("Eye");
        eye.Transform.Position = new Vector3(0, 0, -20);
        Camera camera = eye.Add<Camera>();
        camera.IsMain = true;
        var anchor = Make<Game.Core.UI.UIWorldAnchor>(Make<Image>(null).Transform);
        eye.Add<PanningRig>();
        Run(.1);

        // The rig moves the camera on in every frame, so an anchor placed before that step would
        // be one unit behind. No target was set, and the anchor is expected at the world origin.
        Assert.Equal(camera.ToScreen(Vector3.Zero).X, anchor.Transform.Position.X, tolerance: .1f);
    }

    private static Text MakeToastScreen()
    {
        SceneObject home = World.CreateRect("Toasts");
        // Toast and screen refer to each other, so neither may become active before both are
        // filled.
        home.Active = false;
        home.Add<Canvas>();
        ToastScreen screen = home.Add<ToastScreen>();
        SceneObject panel = World.CreateRect("Toast", home.Transform);
        SimpleToast toast = panel.Add<SimpleToast>();
        Text text = Make<Text>(panel.Transform);
        Set(toast, ("Title", Make<Text>(panel.Transform)), ("Desc", text), ("Icon", Make<Image>(panel.Transform)), ("Screen", screen));
        Set(screen, ("Type", ScreenType.ToastScreen), ("Depth", ScreenDepth.Top), ("MedToast", toast));
        home.Active = true;
        Run(.1);
        return text;
    }

    private static SimpleTooltip MakeTooltip()
    {
        Image window = Make<Image>(null);
        Run(.1);
        var tip = Make<SimpleTooltip>(window.Transform);
        // The title and icon are children of the tooltip, so they can be made and set only after
        // it exists.
        Set(tip, ("Title", Make<Text>(tip.Transform)), ("Icon", Make<Image>(tip.Transform)));
        var rect = (RectTransform)tip.Transform;
        rect.SizeDelta = new Vector2(100, 50);
        rect.Pivot = new Vector2(.5f, -.2f);
        // Starts closed, so that the first OpenTooltip has to show it.
        tip.Object.Active = false;
        return tip;
    }

    private static ConfirmationScreen MakeQuestionBox()
    {
        SceneObject home = World.CreateRect("Question");
        home.Active = false;
        home.Add<Canvas>();
        ConfirmationScreen popup = home.Add<ConfirmationScreen>();
        foreach (string text in new[] { "TitleText", "SubText", "DescriptionText", "CancelButtonText", "ConfirmButtonText" })
            Set(popup, (text, Make<Text>(home.Transform)));
        Set(popup, ("CancelButton", Make<Button>(home.Transform)), ("ConfirmButton", Make<Button>(home.Transform)));
        home.Active = true;
        return popup;
    }

    private static SceneObject MakeServerScreen()
    {
        SceneObject home = World.CreateRect("Server");
        home.Active = false;
        home.Add<Canvas>();
        Button accept = Make<Button>(home.Transform), reject = Make<Button>(home.Transform);
        // Labels go below the buttons while the root is inactive, so they are in place when the
        // screen starts.
        Make<Text>(accept.Transform);
        Make<Text>(reject.Transform);
        Set(home.Add<ServerScreen>(), ("TitleText", Make<Text>(home.Transform)), ("MessageText", Make<Text>(home.Transform)), ("AcceptButton", accept),
            ("RejectButton", reject));
        home.Active = true;
        return home;
    }

    private static WorldUINotificationManager MakeNotices()
    {
        var layer = Make<SortCanvas>(null);
        // A flight lasts .5 seconds, well within the 2 seconds that the burst test runs.
        var icon = Make<UITranslateToAnimationHandler>(layer.Transform, ("Animation", new UITranslateToAnimation { ContentDuration = .5f }));
        Set(icon, ("Target", icon.Transform));
        return Make<WorldUINotificationManager>(null, ("IconExplosionSource", icon), ("ExplosionCanvas", layer));
    }

    private sealed class PanningRig : Behaviour
    {
        /// <summary>
        /// A late place in the order makes the camera move after behaviours with a lower one.
        /// </summary>
        public override int Order => 100;

        protected override void AfterFrame() => Transform.Position += Vector3.UnitX;
    }
}
