using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class PointerTests : InterfaceTest
{
    private readonly List<string> m_Clicked = [];

    [Fact]
    public void The_topmost_button_takes_the_click()
    {
        AddButton(Root, "Below", 100, 100);
        Button above = AddButton(Root, "Above", 120, 100);
        Play(hand => hand.Click(new Vector2(150, 110)));
        above.Object.Add<Group>().BlocksTouches = false;
        Play(hand => hand.Click(new Vector2(150, 110)));
        above.Object.Active = false;
        Play(hand => hand.Click(new Vector2(230, 110)));
        Assert.Equal(["Above", "Below"], m_Clicked);
    }

    [Fact]
    public void Higher_canvases_come_first()
    {
        AddButton(Root, "Later", 100, 100);
        SceneObject popup = World.CreateRect("Popup");
        popup.Add<Canvas>().SortingOrder = 5;
        AddButton(popup.Transform, "Popup", 100, 100);
        World.CreateRect("Empty").Add<Canvas>();
        Play(hand => hand.Click(new Vector2(110, 110)));
        Assert.Equal(["Popup"], m_Clicked);
    }

    [Fact]
    public void Letting_go_elsewhere_or_on_a_disabled_button_is_no_click()
    {
        AddButton(Root, "One", 0, 0);
        Button off = AddButton(Root, "Two", 200, 0);
        off.Interactable = false;
        Drag(new Vector2(10, 10), new Vector2(210, 10));
        Play(hand => hand.Click(new Vector2(210, 10)));
        Assert.Empty(m_Clicked);
    }

    [Fact]
    public void A_button_that_slides_away_from_under_a_still_pointer_is_clicked()
    {
        Button button = AddButton(Root, "Sliding", 100, 100);
        Play(hand => hand.Move(new Vector2(110, 110)));
        Play(hand => hand.Press());
        ((RectTransform)button.Transform).AnchoredPosition += new Vector2(0, 200);
        Play(hand => hand.Release());
        Assert.Equal(["Sliding"], m_Clicked);
    }

    [Fact]
    public void Scrolling_a_list_by_its_buttons_clicks_none()
    {
        ScrollView list = AddList();
        Drag(new Vector2(50, 150), new Vector2(50, 190), frames: 20);
        Assert.Empty(m_Clicked);
        Assert.InRange(list.Position.Y, .85f, .99f);
        Play(hand => hand.Click(new Vector2(50, 150)));
        Assert.Single(m_Clicked);
        Play(hand => hand.Click(new Vector2(50, 350)));
        Assert.Single(m_Clicked);
    }

    [Fact]
    public void A_list_coasts_on_and_comes_back_from_beyond_its_end()
    {
        ScrollView list = AddList();
        Drag(new Vector2(50, 30), new Vector2(50, 180));
        float atRelease = list.Position.Y;
        Frames(60);
        Assert.True(list.Position.Y < atRelease);
        list.Position = Vector2.One;
        Drag(new Vector2(50, 180), new Vector2(50, 30));
        Assert.True(list.Position.Y > 1);
        Frames(60);
        Assert.Equal(1, list.Position.Y, .001f);
    }

    [Fact]
    public void A_drag_outlives_the_row_it_began_on()
    {
        ScrollView list = AddList();
        Play(hand =>
        {
            hand.Move(new Vector2(50, 30));
            hand.Press();
            hand.Move(new Vector2(50, 60));
            hand.Move(new Vector2(50, 90));
        });
        Assert.True(list.Dragging);
        World.Destroy(list.Content!.Child(3).Object);
        Play(hand => hand.Release());
        Assert.False(list.Dragging);
    }

    [Fact]
    public void A_press_on_a_button_stops_the_list_below_it()
    {
        ScrollView list = AddList();
        Drag(new Vector2(50, 30), new Vector2(50, 180));
        Frames(3);
        Play(hand => hand.Press());
        Frames();
        float place = list.Position.Y;
        Frames(5);
        Assert.Equal(place, list.Position.Y);
    }

    [Fact]
    public void A_moved_list_may_close_others()
    {
        ScrollView[] lists = [AddList(), AddList(), AddList()];
        lists[2].Changed.Add(_ => Array.ForEach(lists, list => list.Object.Active = false));
        lists[2].Position = Vector2.Zero;
        Frames();
        Assert.Empty(Problems);
    }

    [Fact]
    public void Leaving_a_pressed_thing_is_told()
    {
        RectTransform card = Box(Root, "Card", 0, 0, 100, 100);
        Add<Image>(card);
        var listener = Add<Listener>(card);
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
        RectTransform window = Box(Root, "List", 0, 0, 100, 200), content = Box(window, "Content", 0, 0, 100, 1000);
        Add<Mask>(window);
        Add<Column>(content);
        for (int i = 0; i < 20; i++)
            AddButton(content, $"Row {i}", 0, 0);
        var list = Add<ScrollView>(window);
        list.Content = content;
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
