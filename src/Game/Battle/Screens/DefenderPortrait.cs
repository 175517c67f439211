namespace Ironvale.Game.UI;

/// <summary>A small window with a defender's picture, which is loaded when it is first needed.</summary>
public sealed class DefenderPortrait : Behaviour
{
    private UnitData? m_Defender;

    /// <summary>A soldier, of whom the upper part is shown, or what fills the window.</summary>
    [Authored] private Image m_Soldier = null!, m_Square = null!;

    /// <summary>Returns false until there is something to see.</summary>
    public bool Show(UnitData? defender)
    {
        m_Defender = defender;
        Sprite? image = defender == null ? null : SpriteLoader.GetDefender(defender.m_Name);
        bool isSquare = image?.Size is { } size && size.X == size.Y;
        m_Soldier.Sprite = m_Square.Sprite = image;
        m_Square.Object.Active = isSquare;
        m_Soldier.Object.Active = image != null && !isSquare;
        return image != null;
    }

    protected override void EachFrame()
    {
        if (m_Soldier.Sprite == null)
            Show(m_Defender);
    }
}
