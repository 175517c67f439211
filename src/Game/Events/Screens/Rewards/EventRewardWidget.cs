/*
 * Setup stores the reward and its click callback, fills the image and quantity, and finally calls
 * OnSetup, where derived widgets add their own parts.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The image and the quantity of one event reward.</summary>
public class EventRewardWidget : Behaviour
{
    [Authored] private Button? m_Button;
    [Authored] private Image m_RewardImage = null!;
    [Authored] private Text m_QuantityText = null!;

    private Action<EventReward>? m_OnClickCallback;

    public EventReward? Reward { get; private set; }

    public string RewardID => Reward?.ID ?? "";

    public void Setup(EventReward reward, Action<EventReward>? onClick)
    {
        Reward = reward;
        m_OnClickCallback = onClick;
        m_RewardImage.Sprite = reward.GetDisplaySprite();
        // The first match wins: a reward with both a currency and a crate counts as tokens. An
        // item ID that isn't found falls back to tools.
        Object.GetBelow<Niche>()?.Show(reward.GetCurrencyType() != CurrencyType.None ? Goods.Tokens
            : reward.ContainsCargo() ? Goods.Crates
            : ItemDB.TryGet(reward.RewardItemID, out ItemData? item) ? Niche.KindOf(item)
            : Goods.Tools);
        LocUtil.AssignText(m_QuantityText, reward.GetDisplayQuantity());
        m_QuantityText.Object.Active = reward.GetQuantity() > 1;
        OnSetup(reward);
    }

    public void SetRewardImageGreyscale(bool grey) => UI.Util.SetGreyscale(m_RewardImage, grey);

    protected virtual void OnSetup(EventReward reward)
    {
    }

    /// <summary>
    /// The handler is added once and reads the callback at click time, so repeated Setups don't
    /// stack handlers. With a null callback a click does nothing.
    /// </summary>
    protected override void WhenCreated() => m_Button?.Clicked.Add(() => m_OnClickCallback?.Invoke(Reward!));
}
