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

    [Fact]
    public void Tells_changes_inside_the_call()
    {
        string heard = "";
        m_Field.Changed.Add(value => heard = value);
        m_Field.Value = "Kettle";
        Assert.Equal("Kettle", heard);
    }
}
