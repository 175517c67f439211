namespace Ironvale.Game;

/// <summary>One offer on a store page. Its image appears once it has loaded.</summary>
public abstract class StoreItem3 : Behaviour, IComparable<StoreItem3>
{
    private BundleAssetHandle<Sprite>? m_SpriteHandle;
    private float m_UpdateTimer;

    [Authored] public Image? ItemImage { get; private set; }
    [Authored] public Button? PurchaseButton { get; private set; }
    [Authored] public Button? InfoButton { get; private set; }

    /// <summary>Seconds between checks of prices and limits.</summary>
    protected virtual float UpdateTick => 1;

    /// <summary>The greatest item is listed first.</summary>
    public abstract int CompareTo(StoreItem3? other);

    public abstract void OnPurchaseButtonClicked();

    public abstract void OnInfoButtonClicked();

    /// <summary>Called when the player has viewed its page.</summary>
    public virtual void MarkItemSeen()
    {
    }

    protected abstract void OnUpdate();

    protected void LoadImage(BundleAssetHandle<Sprite> handle)
    {
        ItemImage!.Enabled = false;
        m_SpriteHandle = handle;
    }

    protected override void WhenCreated()
    {
        PurchaseButton?.Clicked.Add(OnPurchaseButtonClicked);
        InfoButton?.Clicked.Add(OnInfoButtonClicked);
    }

    protected override void EachFrame()
    {
        if (!ItemImage!.Enabled && m_SpriteHandle?.GetAsset() is { } sprite)
        {
            ItemImage.Sprite = sprite;
            ItemImage.Enabled = true;
        }

        m_UpdateTimer += Time.Step;
        if (m_UpdateTimer < UpdateTick)
            return;
        m_UpdateTimer = 0;
        OnUpdate();
    }

    protected override void WhenDestroyed() => m_SpriteHandle?.Unload();
}
