namespace Ironvale.Engine;

/// <summary>Places its object on the em space of the text above it, as an icon within the line. Without an em space the icon is hidden.</summary>
public sealed class TextIcon : Behaviour
{
    public const char SPACE = '\u2003';

    private Text m_Text = null!;
    private Image m_Image = null!;

    protected internal override void WhenCreated() => (m_Text, m_Image) = (Transform.Parent!.Object.Get<Text>()!, Get<Image>()!);

    protected internal override void AfterFrame()
    {
        int index = m_Text.Value.IndexOf(SPACE);
        m_Image.Enabled = index >= 0;
        if (index < 0)
            return;
        Rect before = m_Text.CaretAt(index), after = m_Text.CaretAt(index + 1);
        Transform.LocalPosition = new Vector3((before.X + after.X) / 2, before.Center.Y, 0);
    }
}
