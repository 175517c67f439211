/*
 * Rebuilds the item tiles from the wallet each time the tab is enabled, so amounts that changed in
 * the meantime show up.
 */
namespace Ironvale.Game;

/// <summary>The profile's tab that lists the items the player owns.</summary>
public sealed class ProfileInventoryTab : Behaviour
{
    private readonly List<GenericRewardPanel> m_Tiles = [];

    [Authored] public GenericRewardPanel? ItemTemplate { get; private set; }
    [Authored] public Transform? Items { get; private set; }

    /// <summary>Shown while the player has no items.</summary>
    [Authored] public SceneObject? EmptyHint { get; private set; }

    protected override void WhenEnabled()
    {
        m_Tiles.DestroyRows();
        ItemCollection owned = PlayerWallet.Get()!.GetItems();
        // Hidden items are skipped even when owned, so a player who holds nothing else gets the
        // empty hint.
        foreach (ItemData item in ItemDB.GetValues().Where(item => !item.Hidden && owned.Quanitity(item) > 0))
        {
            m_Tiles.Add(World.Copy(ItemTemplate!, Items));
            m_Tiles[^1].InitializeAsItem(item, owned.Quanitity(item));
        }

        EmptyHint!.Active = m_Tiles.Count == 0;
    }
}
