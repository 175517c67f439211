/*
 * Checks typing, selection, clipboard, limits and scrolling of a text field. The constructor
 * builds the field and its label for each test; the tests click into it to give it the focus, play
 * keys and read Value back.
 */
using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class InputFieldTests : UiTest
{
    private readonly InputField m_Field;

    public InputFieldTests()
    {
        RectTransform box = Box(Root, "Field", 0, 0, 300, 40);
        Add<Image>(box);
        var label = Add<Text>(Box(box, "Label", 0, 0, 300, 40));
        m_Field = Add<InputField>(box);
        m_Field.Label = label;
    }

    [Fact]
    public void Types_selects_and_copies()
    {
        Play(input =>
        {
            input.Click(new Vector2(20, 20));
            input.Type("港 Größe");
            // Home and Shift+Right select 港, which is cut; Delete then takes the space, and End
            // with Backspace the last e. Pasting at the end of "Größ" gives the result.
            input.Press(Key.Home);
            input.Press(Key.Right, Key.Shift);
            input.Press(Key.X, Key.Control);
            input.Press(Key.Delete);
            input.Press(Key.End);
            input.Press(Key.Backspace);
            input.Press(Key.V, Key.Control);
        });
        Frames();
        Assert.Equal("Größ港", m_Field.Value);
        Assert.Equal("Größ港", m_Field.Label!.Value);
    }

    [Fact]
    public void Ignores_keys_while_its_canvas_is_hidden()
    {
        Play(input =>
        {
            input.Click(new Vector2(20, 20));
            input.Type("ab");
        });
        m_Field.Rect.Canvas!.Enabled = false;
        Play(static input => input.Type("c"));
        Assert.Equal("ab", m_Field.Value);
    }

    [Fact]
    public void Rejects_disallowed_input()
    {
        m_Field.Limit = 5;
        // Returning '\0' drops a letter, and another character replaces it. Dropped digits don't
        // count towards the limit of 5, so C, D and E still fit while f and g are refused.
        m_Field.Filter = (_, _, letter) => char.IsDigit(letter) ? '\0' : char.ToUpperInvariant(letter);
        Play(input =>
        {
            input.Click(new Vector2(20, 20));
            input.Type("a1b2cdefg");
        });
        Assert.Equal("ABCDE", m_Field.Value);
    }

    [Theory]
    [InlineData("a🛶")]
    [InlineData("ae\u0301")]
    [InlineData("a👩‍🔧")]
    public void Combined_characters_stay_whole(string text)
    {
        // After the "a" there is room for one more UTF-16 unit, which is half of a surrogate pair
        // and must not be kept alone.
        m_Field.Limit = 2;
        Play(input =>
        {
            input.Click(new Vector2(20, 20));
            input.Type(text);
        });
        Assert.Equal("a", m_Field.Value[..1]);
        Assert.DoesNotContain(m_Field.Value, char.IsSurrogate);
        // Zero lifts the limit, so the whole text fits again.
        m_Field.Limit = 0;
        m_Field.Value = text;
        Play(input =>
        {
            // A click right of the text puts the caret at its end, where one Backspace must remove
            // the whole combined character, five UTF-16 units in the last case.
            input.Click(new Vector2(290, 20));
            input.Press(Key.Backspace);
        });
        Assert.Equal("a", m_Field.Value);
    }

    [Fact]
    public void A_shortened_text_scrolls_back_into_view()
    {
        Play(input =>
        {
            input.Click(new Vector2(20, 20));
            input.Type(new string('m', 60));
            for (int i = 0; i < 50; i++)
                input.Press(Key.Backspace);
        });
        Frames();
        Assert.Equal(10, m_Field.Value.Length);
        // The field begins at 0 on the screen, so a negative place would mean that the label is
        // still shifted for the long text.
        Assert.True(m_Field.Label!.Rect.ScreenRect.X >= 0);
    }

    [Fact]
    public void Raises_Changed_synchronously()
    {
        string heard = "";
        m_Field.Changed.Add(value => heard = value);
        m_Field.Value = "Kettle";
        Assert.Equal("Kettle", heard);
    }
}
