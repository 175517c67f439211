/*
 * Checks how clicks, drags and scrolling reach the controls under a simulated pointer. Buttons
 * from AddButton note their names in m_Clicked, and AddList builds the long list that the
 * scrolling tests share. Play feeds the input and Frames lets time pass; several tests split a
 * press and its release into separate Play calls to change the scene in between. Scroll positions
 * run from 1 at the top, or right, to 0 at the bottom, or left.
 */
using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class PointerTests : UiTest
{
    private readonly List<string> m_Clicked = [];

    [Fact]
    public void The_topmost_button_takes_the_click()
    {
        // The two buttons overlap from 120 to 200, so a click at 150 lies on both.
        AddButton(Root, "Below", 100, 100);
        Button above = AddButton(Root, "Above", 120, 100);
        Play(input => input.Click(new Vector2(150, 110)));
        // The group lets touches through, so the same click now reaches the button below.
        above.Object.Add<Group>().BlocksTouches = false;
        Play(input => input.Click(new Vector2(150, 110)));
        above.Object.Active = false;
        // Lies to the right of both buttons and must add nothing.
        Play(input => input.Click(new Vector2(230, 110)));
        Assert.Equal(["Above", "Below"], m_Clicked);
    }

    [Fact]
    public void Higher_canvases_come_first()
    {
        AddButton(Root, "Later", 100, 100);
        SceneObject popup = World.CreateRect("Popup");
        popup.Add<Canvas>().SortingOrder = 5;
        AddButton(popup.Transform, "Popup", 100, 100);
        // The newest canvas holds nothing that could be hit and must not swallow the click.
        World.CreateRect("Empty").Add<Canvas>();
        Play(input => input.Click(new Vector2(110, 110)));
        Assert.Equal(["Popup"], m_Clicked);
    }

    [Fact]
    public void Releasing_elsewhere_or_on_a_disabled_button_does_not_click()
    {
        AddButton(Root, "One", 0, 0);
        Button off = AddButton(Root, "Two", 200, 0);
        off.Interactable = false;
        // Presses on one button and releases on the other, which may click neither.
        Drag(new Vector2(10, 10), new Vector2(210, 10));
        Play(input => input.Click(new Vector2(210, 10)));
        Assert.Empty(m_Clicked);
    }

    [Fact]
    public void A_button_that_is_switched_off_leaves_the_click_to_the_one_around_it()
    {
        Button card = AddButton(Root, "Card", 100, 100);
        // Just the button component is off; its object and image still lie on top of the card at
        // the clicked point.
        AddButton(card.Transform, "Price", 0, 0).Enabled = false;
        Play(input => input.Click(new Vector2(110, 110)));
        Assert.Equal(["Card"], m_Clicked);
    }

    [Fact]
    public void A_button_that_slides_away_from_under_a_still_pointer_is_clicked()
    {
        Button button = AddButton(Root, "Sliding", 100, 100);
        Play(input => input.Move(new Vector2(110, 110)));
        Play(input => input.Press());
        ((RectTransform)button.Transform).AnchoredPosition += new Vector2(0, 200);
        // The button is now 200 units higher, but the pointer itself has not moved, so the release
        // still counts for the button it pressed.
        Play(input => input.Release());
        Assert.Equal(["Sliding"], m_Clicked);
    }

    [Fact]
    public void A_press_does_not_click_once_its_page_has_closed()
    {
        AddButton(Root, "Buy", 100, 100);
        Play(input => input.Move(new Vector2(110, 110)));
        Play(input => input.Press());
        // Comes between press and release, and must make the canvas forget the press.
        Root.Get<Canvas>()!.SuspendInput();
        Play(input => input.Release());
        Assert.Empty(m_Clicked);
    }

    /// <summary>"Speed up" opens a popup that has "Finish now" in the same place.</summary>
    [Theory]
    [InlineData(.2, 0, 2, false)]
    [InlineData(.2, 60, 1, false)]
    [InlineData(.2, 60, 2, true)]
    [InlineData(.5, 3, 1, false)]
    [InlineData(.5, 60, 1, true)]
    [InlineData(.7, 0, 1, true)]
    public void Repeated_clicks_do_not_reach_what_the_first_has_opened(double interval, float distance, int repeats, bool isClicked)
    {
        // The cases show that time and distance both count. A click 60 units away is dropped after
        // .2 seconds but accepted after .5, while one at nearly the same place is still dropped
        // after .5 and accepted after .7. At 170 the distant click is still on "Finish", which
        // spans 100 to 200.
        SceneObject popup = World.CreateRect("Popup");
        popup.Add<Canvas>().SortingOrder = 5;
        AddButton(popup.Transform, "Finish", 100, 100);
        popup.Active = false;
        AddButton(Root, "Speed up", 100, 100).Clicked.Add(() =>
        {
            popup.Active = true;
            // Starts the pause in which the popup ignores clicks, so it has to be called each time
            // the popup opens.
            popup.Get<Canvas>()!.SuspendInput();
        });

        Play(input => input.Click(new Vector2(110, 110)));
        for (int i = 0; i < repeats; i++)
        {
            Frames((int)(interval / FRAME) - 4);
            Play(input => input.Click(new Vector2(110 + distance, 110)));
        }

        Assert.Equal(isClicked ? ["Speed up", "Finish"] : ["Speed up"], m_Clicked);
    }

    /// <summary>A press skips the drop of a crate, and the next click its first card.</summary>
    [Fact]
    public void What_has_opened_before_the_release_takes_the_next_click()
    {
        AddButton(Root, "Card", 100, 100);
        Play(input => input.Move(new Vector2(110, 110)));
        Play(input => input.Press());
        // The pointer is still down here, so the release that follows must not click the card.
        Root.Get<Canvas>()!.SuspendInput();
        Frames(2);
        Play(input => input.Release());
        // This pause is enough although the next click hits the same place, unlike after a
        // finished click, where .5 seconds is still too short.
        Frames((int)(.35 / FRAME));
        Play(input => input.Click(new Vector2(110, 110)));
        Assert.Equal(["Card"], m_Clicked);
    }

    [Fact]
    public void Dragging_a_list_by_a_button_does_not_click_it()
    {
        ScrollView list = AddList();
        Drag(new Vector2(50, 150), new Vector2(50, 190), frames: 20);
        Assert.Empty(m_Clicked);
        // The list can scroll by 1000 - 200 = 800 units, so a drag of 40 moves it by about .05
        // from 1. The range leaves room for the start of the drag and for inertia.
        Assert.InRange(list.Position.Y, .85f, .99f);
        Play(input => input.Click(new Vector2(50, 150)));
        Assert.Single(m_Clicked);
        // Lies above the window, which ends at 200, so no row may be hit.
        Play(input => input.Click(new Vector2(50, 350)));
        Assert.Single(m_Clicked);
    }

    [Fact]
    public void A_list_has_inertia_and_springs_back_from_past_its_end()
    {
        ScrollView list = AddList();
        Drag(new Vector2(50, 30), new Vector2(50, 180));
        float atRelease = list.Position.Y;
        Frames(60);
        // The list went on in the direction of the drag after the release.
        Assert.True(list.Position.Y < atRelease);
        // The pull past the end must come out alike whether the pointer jumps in one frame or
        // moves over twenty.
        foreach (int frames in (int[])[1, 20])
        {
            list.Position = Vector2.One;
            Drag(new Vector2(50, 180), new Vector2(50, 10), frames);
            // Beyond 1, the excess times the range of 800 gives the units pulled past the end. A
            // drag of 170 may yield 40 to 70 of them, as the list resists.
            Assert.InRange((list.Position.Y - 1) * 800, 40, 70);
            Frames(60);
            Assert.Equal(1, list.Position.Y, .001f);
        }
    }

    [Fact]
    public void A_list_that_stops_at_rows_goes_on_to_the_next_one()
    {
        const float ROW = 50, RANGE = 800;
        ScrollView list = AddList();
        list.StopsAtRows = true;
        // The second drag starts where the first has left the list. About 65 units up is past row
        // 1 and goes on to row 2, at 100; about 30 back leaves 70, which goes on down to row 1, at
        // 50.
        foreach ((float from, float to, float row) in ((float, float, float)[])[(30, 95, 2), (95, 65, 1)])
        {
            Drag(new Vector2(50, from), new Vector2(50, to), frames: 60);
            // Takes away the speed of the drag, so that the rows alone decide where the list comes
            // to rest.
            list.Halt();
            Frames(120);
            Assert.Equal(row * ROW, (1 - list.Position.Y) * RANGE, .6f);
        }
    }

    /// <summary>The way of a drag in one long frame must not become a speed that throws the list.</summary>
    [Theory]
    [InlineData(FRAME)]
    [InlineData(.5)]
    public void A_long_frame_at_the_end_of_a_drag_does_not_throw_a_list(double lastFrame)
    {
        const float PIXELS_PER_SECOND = 150;
        ScrollView list = AddList();
        Play(static input =>
        {
            input.Move(new Vector2(50, 30));
            input.Press();
        });
        float y = 30;
        for (int i = 0; i < 12; i++)
        {
            double frame = i == 11 ? lastFrame : FRAME;
            // The way grows with the length of the frame, so the pointer keeps its speed: a last
            // frame of half a second moves it 75 units at once. Stepping the host directly lets
            // the test choose that length.
            Input.Inject.Move(new Vector2(50, y += PIXELS_PER_SECOND * (float)frame));
            Host.Step(frame);
        }

        Input.Inject.Release();
        Frames();
        // The release may not give more than the speed of the pointer, however long the last frame
        // was.
        Assert.InRange(list.Velocity.Length(), .8f * PIXELS_PER_SECOND, PIXELS_PER_SECOND);
    }

    [Fact]
    public void The_scroll_bar_follows_the_content_and_scrolls_it()
    {
        ScrollView list = AddList();
        RectTransform track = Box(Root, "Track", 100, 0, 20, 200), thumb = Box(track, "Thumb", 0, 0, 20, 0);
        Add<Image>(track);
        list.Bar = Add<ScrollBar>(track);
        list.Bar.Thumb = thumb;
        Frames();
        // The window shows a fifth of the content, 200 of 1000, so the thumb takes a fifth of the
        // track.
        Assert.Equal(40, thumb.Size.Y, .01f);

        // Grabbed near its top, the thumb doesn't jump; half of its 160 units of travel is half of the list.
        Drag(new Vector2(110, 195), new Vector2(110, 115));
        Frames(30);
        Assert.Equal(.5f, list.Position.Y, .01f);
        // Clicks the track below the thumb, close to its lower end, which must bring the list to
        // its end.
        Play(input => input.Click(new Vector2(110, 5)));
        Assert.Equal(0, list.Position.Y, .01f);

        list.Position = Vector2.One;
        Frames();
        // Content of 150 fits into the window of 200; with nothing to scroll, the thumb has to
        // disappear.
        list.Content!.SizeDelta = new Vector2(100, 150);
        Frames();
        Assert.False(thumb.Object.Active);
    }

    [Fact]
    public void A_row_scrolls_with_the_bar_below_it_and_tells_on_which_sides_it_hides_more()
    {
        RectTransform window = Box(Root, "Row", 0, 0, 200, 100), content = Box(window, "Content", 0, 0, 1000, 100);
        var row = Add<ScrollView>(window);
        (row.Content, row.Horizontal, row.Vertical) = (content, true, false);
        RectTransform track = Box(Root, "Track", 0, 100, 200, 20), thumb = Box(track, "Thumb", 0, 0, 0, 20);
        Add<Image>(track);
        row.Bar = Add<ScrollBar>(track);
        (row.Bar.Thumb, row.Bar.Horizontal) = (thumb, true);
        row.Position = Vector2.Zero;
        Frames();
        Assert.Equal(40, thumb.Size.X, .01f);
        Assert.Equal((false, true), (row.HasMoreBefore, row.HasMoreAfter));

        // Moves the thumb by 80 of its 200 - 40 = 160 units of travel, which is half of the row.
        Drag(new Vector2(5, 110), new Vector2(85, 110));
        Frames(30);
        Assert.Equal(.5f, row.Position.X, .01f);
        Assert.Equal((true, true), (row.HasMoreBefore, row.HasMoreAfter));

        // Narrower than the window of 200, so nothing is hidden on the right any more.
        content.SizeDelta = new Vector2(150, 100);
        Frames();
        Assert.False(thumb.Object.Active);
        Assert.False(row.HasMoreAfter);
    }

    [Fact]
    public void A_drag_outlives_the_row_it_began_on()
    {
        ScrollView list = AddList();
        Play(input =>
        {
            input.Move(new Vector2(50, 30));
            input.Press();
            input.Move(new Vector2(50, 60));
            input.Move(new Vector2(50, 90));
        });
        Assert.True(list.Dragging);
        // Row 3 is the one pressed: the rows hang down from 200 in steps of 50, so it spans 0 to
        // 50 and holds the point at 30. The list must still hear of the release without it.
        World.Destroy(list.Content!.Child(3).Object);
        Play(input => input.Release());
        Assert.False(list.Dragging);
    }

    [Fact]
    public void A_press_on_a_button_stops_the_list_below_it()
    {
        ScrollView list = AddList();
        Drag(new Vector2(50, 30), new Vector2(50, 180));
        Frames(3);
        // The pointer still rests at the end of the drag, over a row, while the list glides on.
        Play(input => input.Press());
        Frames();
        // Taken a frame after the press, so that the list has had the time to stop.
        float place = list.Position.Y;
        Frames(5);
        Assert.Equal(place, list.Position.Y);
    }

    [Fact]
    public void A_moved_list_may_close_others()
    {
        ScrollView[] lists = [AddList(), AddList(), AddList()];
        // Closes all three lists, the one raising the event included, while the change is being
        // handled.
        lists[2].Changed.Add(_ => Array.ForEach(lists, list => list.Object.Active = false));
        lists[2].Position = Vector2.Zero;
        Frames();
        Assert.Empty(Problems);
    }

    [Fact]
    public void Leaving_a_pressed_object_raises_an_exit_event()
    {
        RectTransform card = Box(Root, "Card", 0, 0, 100, 100);
        Add<Image>(card);
        var listener = Add<Listener>(card);
        // The pointer leaves the card at 100 while still pressed, and must raise each event once.
        Drag(new Vector2(50, 50), new Vector2(300, 50));
        Assert.Equal(["enter", "exit"], listener.Heard);
    }

    private Button AddButton(Transform parent, string name, float x, float y)
    {
        RectTransform rect = Box(parent, name, x, y, 100, 50);
        Add<Image>(rect);
        var button = Add<Button>(rect);
        button.Clicked.Add(() => m_Clicked.Add(name));
        return button;
    }

    /// <summary>20 buttons of 50 units in a viewport of 200.</summary>
    private ScrollView AddList()
    {
        // The content is 1000 high in a window of 200, which gives the range of 800 that the tests
        // count with.
        RectTransform window = Box(Root, "List", 0, 0, 100, 200), content = Box(window, "Content", 0, 0, 100, 1000);
        Add<Mask>(window);
        Add<Column>(content);
        for (int i = 0; i < 20; i++)
            AddButton(content, $"Row {i}", 0, 0);
        var list = Add<ScrollView>(window);
        list.Content = content;
        // Starts at the top, then lets a frame pass so that the column has placed the rows before
        // a test points at them.
        list.Position = Vector2.One;
        Frames();
        return list;
    }

    private sealed class Listener : Behaviour, IPointerEnter, IPointerExit
    {
        public List<string> Heard { get; } = [];

        public void PointerEnter(PointerEvent pointer) => Heard.Add("enter");

        public void PointerExit(PointerEvent pointer) => Heard.Add("exit");
    }
}
