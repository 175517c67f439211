using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class InputFieldTests : InterfaceTest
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
    public void Writes_selects_and_copies()
    {
        Play(hand =>
        {
            hand.Click(new Vector2(20, 20));
            hand.Type("港 Größe");
            hand.Press(Key.Home);
            hand.Press(Key.Right, Key.Shift);
            hand.Press(Key.X, Key.Control);
            hand.Press(Key.Delete);
            hand.Press(Key.End);
            hand.Press(Key.Backspace);
            hand.Press(Key.V, Key.Control);
        });
        Frames();
        Assert.Equal("Größ港", m_Field.Value);
        Assert.Equal("Größ港", m_Field.Label!.Value);
    }

    [Fact]
    public void Refuses_what_is_not_allowed()
    {
        m_Field.Limit = 5;
        m_Field.Filter = (_, _, letter) => char.IsDigit(letter) ? '\0' : char.ToUpperInvariant(letter);
        Play(hand =>
        {
            hand.Click(new Vector2(20, 20));
            hand.Type("a1b2cdefg");
        });
        Assert.Equal("ABCDE", m_Field.Value);
    }

    [Theory]
    [InlineData("a🛶")]
    [InlineData("ae\u0301")]
    [InlineData("a👩‍🔧")]
    public void Composed_letters_stay_whole(string text)
    {
        m_Field.Limit = 2;
        Play(hand =>
        {
            hand.Click(new Vector2(20, 20));
            hand.Type(text);
        });
        Assert.Equal("a", m_Field.Value[..1]);
        Assert.DoesNotContain(m_Field.Value, char.IsSurrogate);
        m_Field.Limit = 0;
        m_Field.Value = text;
        Play(hand =>
        {
            hand.Click(new Vector2(290, 20));
            hand.Press(Key.Backspace);
        });
        Assert.Equal("a", m_Field.Value);
    }

    [Fact]
    public void What_is_left_of_a_long_text_comes_back_into_view()
    {
        Play(hand =>
        {
            hand.Click(new Vector2(20, 20));
            hand.Type(new string('m', 60));
            for (int i = 0; i < 50; i++)
                hand.Press(Key.Backspace);
        });
        Frames();
        Assert.Equal(10, m_Field.Value.Length);
        Assert.True(m_Field.Label!.Rect.ScreenRect.X >= 0);
    }

    [Fact]
    public void Tells_changes_inside_the_call()
    {
        string heard = "";
        m_Field.Changed.Add(value => heard = value);
        m_Field.Value = "Kettle";
        Assert.Equal("Kettle", heard);
    }
}
