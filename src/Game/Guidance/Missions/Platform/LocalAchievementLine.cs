/*
 * Fills one list row from its achievement data, with ItemImageSprite as the icon, whereas the
 * unlock notice takes CompleteItemImageSprite.
 */
namespace Ironvale.Game.Platform;

/// <summary>One achievement in the <see cref="LocalAchievementList"/>.</summary>
public sealed class LocalAchievementLine : Behaviour
{
    [Authored] private Image m_Icon = null!;
    [Authored] private Text m_Name = null!;

    public void Show(AchievementData row)
    {
        m_Icon.Sprite = SpriteLoader.GetAchievementImage(row.ItemImageSprite);
        m_Name.Value = row.GetTextName();
    }
}
