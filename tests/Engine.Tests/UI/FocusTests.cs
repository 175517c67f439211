/*
 * Checks keyboard focus: which controls Tab and the arrows reach, what Enter presses, and who gets
 * the back key. The tests place buttons with AddButton, send keys through Play and compare the
 * names that the click handlers add to m_Pressed.
 */
using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class FocusTests : UiTest
{
    private readonly List<string> m_Pressed = [];

    [Fact]
    public void Keys_move_the_focus_through_usable_controls()
    {
        // The buttons are created in another order than the expected one, so position decides and
        // not the order of creation. "Off" lies between the upper two and has to be skipped.
        AddButton("LowerLeft", 0, 0);
        AddButton("UpperRight", 300, 200);
        Button last = AddButton("UpperLeft", 0, 205);
        AddButton("Off", 150, 200).Interactable = false;
        Play(input =>
        {
            // Each Enter records where the move before it led. Up starts from LowerLeft and must
            // find UpperLeft straight above it.
            foreach (Key key in new[] { Key.Tab, Key.Enter, Key.Tab, Key.Enter, Key.Tab, Key.Enter, Key.Up, Key.Enter })
                input.Press(key);
        });
        Assert.Equal(["UpperLeft", "UpperRight", "LowerLeft", "UpperLeft"], m_Pressed);
        Assert.Equal(last.Rect.ScreenRect.Center, Focus.Point);
    }

    [Fact]
    public void List_items_are_focusable_until_the_list_is_covered()
    {
        RectTransform window = Box(Root, "List", 0, 0, 100, 50), content = Box(window, "Content", 0, 0, 5100, 50);
        Add<Mask>(window);
        Add<ScrollView>(window).Content = content;
        AddButton("Near", 0, 0, content);
        // Starts far outside the window, which is 100 wide, yet the second Tab must reach it.
        AddButton("Far", 5000, 0, content);
        Play(input =>
        {
            foreach (Key key in new[] { Key.Tab, Key.Tab, Key.Enter })
                input.Press(key);
        });
        Assert.Equal(["Far"], m_Pressed);

        Add<Image>(Box(Root, "Veil", 0, 0, 1000, 1000));
        // With no focus left, Tab has to search afresh, and finds nothing usable under the veil.
        Focus.Current = null;
        Play(input =>
        {
            input.Press(Key.Tab);
            input.Press(Key.Enter);
        });
        Assert.Equal(["Far"], m_Pressed);
    }

    [Fact]
    public void A_reopened_popup_has_no_focus()
    {
        Button buy = AddButton("Buy", 0, 0);
        buy.Clicked.Add(() => buy.Object.Active = false);
        Play(input =>
        {
            input.Press(Key.Tab);
            input.Press(Key.Enter);
        });
        // Lets the engine run while the focused button is inactive, so that the focus is gone
        // before the button returns.
        Frames();
        buy.Object.Active = true;
        Play(input => input.Press(Key.Enter));
        Assert.Equal(["Buy"], m_Pressed);
    }

    [Fact]
    public void Enter_does_not_press_what_its_popup_covers()
    {
        // The button stays active below the new image, so being covered is the one thing that
        // stops the second Enter.
        AddButton("Buy", 0, 0).Clicked.Add(() => Add<Image>(Box(Root, "Question", 0, 0, 1000, 1000)));
        Play(input =>
        {
            input.Press(Key.Tab);
            input.Press(Key.Enter);
        });
        Frames();
        Play(input => input.Press(Key.Enter));
        Assert.Equal(["Buy"], m_Pressed);
    }

    [Fact]
    public void A_held_key_presses_once()
    {
        AddButton("Buy", 0, 0);
        Play(input =>
        {
            input.Press(Key.Tab);
            input.Press(Key.Enter);
            // A second press with no other key between counts as the key being held. Tab differs:
            // pressed twice in the list test, it moves twice.
            input.Press(Key.Enter);
        });
        Assert.Equal(["Buy"], m_Pressed);
    }

    [Fact]
    public void The_back_key_is_consumed_once()
    {
        int taken = 0;
        var first = Root.Object.Add<BackListener>();
        var second = Root.Object.Add<BackListener>();
        // Both listeners share one counter, so a key taken twice, in the same frame or a later
        // one, would show as 2.
        first.Took = second.Took = () => taken++;
        Play(input => input.Press(Key.Escape));
        Frames(3);
        Assert.Equal(1, taken);
    }

    private Button AddButton(string name, float x, float y, RectTransform? parent = null)
    {
        RectTransform rect = Box(parent ?? Root, name, x, y, 100, 50);
        Add<Image>(rect);
        var button = Add<Button>(rect);
        button.Clicked.Add(() => m_Pressed.Add(name));
        return button;
    }

    private sealed class BackListener : Behaviour
    {
        public Action Took { get; set; } = () => { };

        protected override void EachFrame()
        {
            if (Keys.ConsumeBack())
                Took();
        }
    }
}
