/*
 * Drives screens through opening, closing, queueing and the back key, and checks them mainly by
 * the words that TestScreen writes into its Diary. A test makes its screens with MakeScreen, lets
 * time pass with Run, sends requests or injected input and then compares the outcome with the
 * ScreenManager's state. A screen that has had no Run since MakeScreen is still loading, which
 * several tests use on purpose. The length of a Run also decides whether the next request meets a
 * resting screen or a running animation.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

public sealed class ScreenTests : InterfaceTest
{
    /// <summary>
    /// One wait of this length lets an opening or a closing run to its end.
    /// </summary>
    private const float ANIMATED = .3f;

    /// <summary>A request interrupts a running one, and the last request wins.</summary>
    [Theory]
    [InlineData("open wait", "open opened", true)]
    [InlineData("open wait close wait", "open opened close closed called1", false)]
    [InlineData("open close wait", "open close closed called1", false)]
    [InlineData("open wait close open wait", "open opened close closed called1 open opened", true)]
    [InlineData("open wait close open wait close wait", "open opened close closed called1 open opened close closed called2", false)]
    [InlineData("open wait open close close wait", "open opened close closed called1", false)]
    public void Requests_may_interrupt_each_other(string steps, string story, bool isShown)
    {
        TestScreen screen = MakeScreen(ScreenType.FREE1);
        Run(.1);
        int openings = 0;
        foreach (string step in steps.Split(' '))
        {
            if (step == "open")
            {
                // Each callback keeps its own number. In the fourth case the second request raises
                // openings to 2 before the interrupted closing reports, so a callback reading
                // openings would write called2 instead of called1.
                int opening = ++openings;
                screen.Open(onClosed: () => screen.Diary.Add($"called{opening}"));
            }
            else if (step == "close")
            {
                screen.Close();
            }
            else
            {
                Run(ANIMATED);
            }
        }

        // In the last case the second open finds the screen already open, so it adds nothing and
        // its callback never runs. The second close is ignored likewise.
        Assert.Equal(story, screen.Story);
        Assert.Equal(isShown, screen.Object.Active);
        Assert.Equal(isShown, screen.IsOpen());
    }

    /// <summary>
    /// The first callback opens the same screen again from within its closing. The end of that
    /// closing must neither hide the reopened screen nor discard the inner callback, which waits
    /// for the next closing.
    /// </summary>
    [Fact]
    public void A_screen_reopened_while_closing_is_visible_and_keeps_its_callback()
    {
        TestScreen screen = MakeScreen(ScreenType.FREE1);
        Run(.1);
        bool isCalled = false;
        screen.Open(onClosed: () => screen.Open(onClosed: () => isCalled = true));
        Run(ANIMATED);
        screen.Close();
        Run(1);

        Assert.True(screen.Object.Active);
        Assert.Equal(1, ScreenManager.Get().GetStackCount());

        screen.Close();
        Run(ANIMATED);

        Assert.True(isCalled);
        Assert.False(screen.Object.Active);
    }

    /// <summary>
    /// IsEmpty makes OnOpen() call Close(), so the opening is cancelled from inside and the story
    /// has no opened.
    /// </summary>
    [Fact]
    public void A_screen_without_content_closes_again()
    {
        TestScreen screen = MakeScreen(ScreenType.FREE1);
        Run(.1);
        screen.IsEmpty = true;
        screen.Open();
        Run(ANIMATED);

        Assert.False(screen.Object.Active);
        Assert.Equal(0, ScreenManager.Get().GetStackCount());
        Assert.Equal("open close closed", screen.Story);
    }

    /// <summary>
    /// Both requests come before the first Run. They lead to a single opening, and the second one,
    /// which has no callback, must not erase the callback of the first.
    /// </summary>
    [Fact]
    public void The_first_opening_waits_until_everything_has_loaded_and_keeps_its_callback()
    {
        TestScreen screen = MakeScreen(ScreenType.FREE1);
        ScreenManager.Get().OpenScreen(ScreenType.FREE1, () => screen.Diary.Add("called"));
        ScreenManager.Get().OpenScreen(ScreenType.FREE1);

        Assert.Empty(screen.Diary);

        Run(.1);
        screen.Close(skipAnimation: true);

        Assert.Equal("open opened close closed called", screen.Story);
    }

    /// <summary>
    /// Both clicks are injected without a Run between them, and the page is only made inside the
    /// handler, so it is still loading when the second click is due.
    /// </summary>
    [Theory]
    [InlineData(ScreenDepth.Stack)]
    [InlineData(ScreenDepth.Top)]
    public void A_quick_second_click_opens_no_other_page_or_question_while_the_first_one_loads(ScreenDepth depth)
    {
        TestScreen hud = MakeScreen(ScreenType.FREE1, ScreenDepth.Background);
        Image face = Make<Image>(hud.Transform);
        face.Rect.Fill();
        int pages = 0;
        face.Object.Add<Button>().Clicked.Add(() =>
        {
            pages++;
            TestScreen page = MakeScreen(ScreenType.FREE2, depth);
            Make<BackKeyBinding>(page.Transform);
            page.Open();
        });
        Run(.1);
        hud.Open(skipAnimation: true);
        Run(.5);
        Input.Inject.Click(new Vector2(600, 300));
        Input.Inject.Click(new Vector2(600, 300));
        Run(.5);

        Assert.Equal(1, pages);
    }

    /// <summary>
    /// No Run separates MakeScreen and Open() of next from the key, so the key has to reach a
    /// screen that is still loading.
    /// </summary>
    [Fact]
    public void The_back_key_right_after_a_click_closes_the_page_that_it_opens()
    {
        TestScreen page = MakeScreen(ScreenType.FREE1);
        Run(.1);
        page.Open(skipAnimation: true);
        TestScreen next = MakeScreen(ScreenType.FREE2);
        next.Open();
        PressBack();
        Run(.5);

        Assert.Equal([true, false], [page.IsOpen(), next.IsOpen()]);
    }

    [Fact]
    public void The_back_key_closes_the_stack_from_its_top()
    {
        TestScreen[] screens = [MakeScreen(ScreenType.FREE1), MakeScreen(ScreenType.FREE2), MakeScreen(ScreenType.Store)];
        Run(.1);
        foreach (TestScreen screen in screens)
            screen.Open();

        // Each screen sorts 10 above the one below it. When the lowest closes, the others move
        // down from 3010 and 3020 to 3000 and 3010.
        Assert.Equal([3000, 3010, 3020], screens.Select(screen => screen.GetCanvas().SortingOrder));

        screens[0].Close();
        Assert.Equal([3000, 3010], screens.Skip(1).Select(screen => screen.GetCanvas().SortingOrder));

        PressBack();
        Assert.Equal([false, true, false], screens.Select(screen => screen.IsOpen()));

        screens[1].MayClose = false;
        PressBack();
        Assert.True(screens[1].IsOpen());

        // Unlike the back key, ClearStack() closes a screen whose CanClose() says no.
        ScreenManager.Get().ClearStack();
        Assert.Equal(0, ScreenManager.Get().GetStackCount());
        Assert.False(screens[1].IsOpen());
    }

    /// <summary>A popup is not part of the stack, but is closed first.</summary>
    [Fact]
    public void The_back_key_presses_the_close_button_that_nothing_covers()
    {
        TestScreen page = MakeScreen(ScreenType.FREE1), popup = MakeScreen(ScreenType.FREE2, ScreenDepth.Top);
        foreach (TestScreen screen in new[] { page, popup })
        {
            Image face = Make<Image>(screen.Transform);
            face.Rect.Fill();
            face.Object.Add<Button>().Clicked.Add(() => screen.Close());
            face.Object.Add<BackKeyBinding>();
        }

        Run(.1);
        page.Open(skipAnimation: true);
        popup.Open(skipAnimation: true);
        Run(.1);

        PressBack();
        Assert.Equal([true, false], [page.IsOpen(), popup.IsOpen()]);

        // The popup is still fading out.
        PressBack();
        Run(1);
        Assert.False(page.IsOpen());
    }

    [Fact]
    public void Queued_screens_come_one_after_another()
    {
        TestScreen first = MakeScreen(ScreenType.FREE1), second = MakeScreen(ScreenType.FREE2);
        Run(.1);
        List<Screen?> opened = [];
        ScreenManager.Get().EnqueueScreen(ScreenType.FREE1, onOpen: opened.Add);
        // No screen of this type exists here, so its turn yields null and the queue goes on. Even
        // that turn waits until first has closed.
        ScreenManager.Get().EnqueueScreen(ScreenType.HQUpgrade, onOpen: opened.Add);
        ScreenManager.Get().EnqueueScreen(ScreenType.FREE2, onOpen: opened.Add);
        Run(1);

        Assert.Equal([first], opened);

        first.Close();
        Run(1);

        Assert.Equal([first, null, second], opened);
    }

    /// <summary>On entering the base, several popups may be queued before any has been instantiated.</summary>
    [Fact]
    public void Queued_screens_wait_for_one_that_is_still_loading()
    {
        // This screen has loaded before the other two are made. The queue must then wait for FREE1
        // instead of passing over it as missing and showing FREE2.
        MakeScreen(ScreenType.Store);
        Run(.1);
        TestScreen first = MakeScreen(ScreenType.FREE1), second = MakeScreen(ScreenType.FREE2);
        ScreenManager.Get().EnqueueScreen(ScreenType.FREE1);
        ScreenManager.Get().EnqueueScreen(ScreenType.FREE2);
        Run(1);

        Assert.Equal([true, false], [first.IsOpen(), second.IsOpen()]);
    }

    [Fact]
    public void A_rejected_duplicate_leaves_the_first_screen_registered()
    {
        TestScreen first = MakeScreen(ScreenType.FREE1), second = MakeScreen(ScreenType.FREE1);

        Assert.Equal("ScreenManager.Register() FREE1 has already been registered", Assert.Single(Problems));

        // Both screens have the same type, so removing the rejected one must not remove the entry
        // of the first.
        World.DestroyNow(second.Object);

        Assert.Same(first, ScreenManager.Get().GetScreen(ScreenType.FREE1));
    }

    [Theory]
    [InlineData(1280, 720, 1280)]
    [InlineData(2560, 720, 1680)]
    public void Screens_keep_to_the_middle_of_very_wide_windows(int width, int height, float expected)
    {
        TestScreen screen = MakeScreen(ScreenType.FREE1);
        RectTransform content = Make<Image>(screen.Transform).Rect;
        content.Fill();
        ScreenManager.Get().SetSafeZones((RectTransform)screen.Transform);
        Run(.1);
        screen.Open();
        // The window changes while the screen is open. At a width of 2560 the content is held to
        // 1680, which leaves 880 unused.
        Display.Resize(width, height);
        Run(.1);

        Assert.Equal(expected, content.Size.X, .5f);
    }

    private static void PressBack()
    {
        // The wait lets the key take effect but is shorter than ANIMATED, so a screen closed by it
        // can still be fading out on return.
        Input.Inject.Press(Key.Escape);
        Run(.1);
    }
}
