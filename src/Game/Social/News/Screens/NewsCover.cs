namespace Ironvale.Game;

/// <summary>Shows a news item's image from the first frame in which it has loaded.</summary>
public sealed class NewsCover : Behaviour
{
    private string m_ImageName = "";

    [Authored] public Image? Image { get; private set; }

    public void Show(string imageName)
    {
        m_ImageName = imageName;
        Refresh();
    }

    protected override void EachFrame()
    {
        if (Image!.Sprite == null)
            Refresh();
    }

    private void Refresh()
    {
        Image!.Sprite = NewsImageLoader.Instance?.TryGetSpriteForImage(m_ImageName);
        Image.Object.Active = Image.Sprite != null;
    }
}
