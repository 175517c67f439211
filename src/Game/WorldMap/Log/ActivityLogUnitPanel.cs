namespace Ironvale.Game;

/// <summary>A card that took part in a logged battle.</summary>
public sealed class ActivityLogUnitPanel : Behaviour
{
    [Authored] private Image m_PortraitImage = null!, m_InjuredImage = null!;

    public void Initialize(string name, bool injured)
    {
        Object.Name = name;
        m_PortraitImage.Sprite = SpriteLoader.GetImage(NameId.Of(name));
        UI.Util.SetGreyscale(m_PortraitImage, injured);
        m_InjuredImage.Object.Active = injured;
    }
}
