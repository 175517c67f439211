using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Base class for a bar with rewards at even distances along it.</summary>
public abstract class RewardBar : Behaviour
{
    private const string TOOLTIP_ID = "EVENT_PROGRESS_REWARD_TOOLTIP";

    [Authored] private ProgressBar m_Slider = null!;
    [Authored] private EventProgressionRewardWidget m_RewardExample = null!;
    [Authored] private RectTransform m_RewardParent = null!;

    private readonly List<EventProgressionRewardWidget> m_RewardWidgets = [];
    private int m_Segments;

    /// <param name="reward">The reward to describe.</param>
    /// <param name="position">Null places the tooltip at the pointer.</param>
    public static void ShowTooltip(EventReward reward, Vector3? position = null)
    {
        if (TooltipScreen.Get()?.LargeTip is not { } tip)
            return;

        // All rewards share an id, so the tip of another one would only close.
        tip.CloseTooltip();
        tip.OpenTooltip(new SimpleTooltipData(TOOLTIP_ID)
        {
            title = reward.GetLocalizedDisplayTitle(),
            description = reward.GetLocalizedDisplayDescription(),
            iconSprite = reward.GetDisplaySprite(),
            scaleType = SimpleTooltip.ScaleType.EnvelopeParent,
            stat1 = reward.GetDisplayQuantity(),
            position = position,
        });
    }

    public void SetProgressBarValue(float value) => m_Slider.Value = ToLength(Math.Clamp(ToFill(Math.Clamp(value, 0, 1)), 0, 1));

    public void AnimateProgressBar(float from, float to, float duration, Action? onComplete = null) => Run(Animate(from, to, duration, onComplete));

    public RectTransform? GetRewardTransform(ProgressionReward reward) => FindWidget(reward)?.Transform as RectTransform;

    /// <summary>Zero if the reward has no widget.</summary>
    public Vector3 GetScreenPositionForReward(ProgressionReward reward) => new(GetRewardTransform(reward)?.ScreenRect.Center ?? Vector2.Zero, 0);

    public void MarkRewardCollected(ProgressionReward reward) => FindWidget(reward)?.ShowCollected(true);

    /// <summary>The share of the rewards' segments that a value fills.</summary>
    protected virtual float ToFill(float value) => value;

    protected virtual EventProgressionRewardWidget? FindWidget(ProgressionReward reward) => m_RewardWidgets.Find(widget => widget.Reward == reward);

    /// <summary>Each reward stands above the middle of its segment; those that are not shown leave their place free.</summary>
    protected void PlaceRewards(ProgressionReward[] rewards, Func<ProgressionReward, bool> isShown, Action<EventReward>? onClick)
    {
        m_RewardWidgets.DestroyRows();
        m_Segments = rewards.Length;
        foreach ((int index, ProgressionReward reward) in rewards.Index().Where(entry => isShown(entry.Item)))
        {
            EventProgressionRewardWidget widget = World.Copy(m_RewardExample, m_RewardParent);
            var rect = (RectTransform)widget.Transform;
            rect.AnchorMin = rect.AnchorMax = new Vector2((index + .5f) / rewards.Length, .5f);
            rect.AnchoredPosition = Vector2.Zero;
            widget.Object.Name = reward.ID;
            widget.Object.Active = true;
            widget.Setup(reward, onClick);
            m_RewardWidgets.Add(widget);
        }
    }

    /// <summary>The fill ends below a reward when that is reached, and at the bar's end after the last one.</summary>
    private float ToLength(float fill)
    {
        float half = .5f / Math.Max(m_Segments, 1);
        return fill >= 1 ? 1 : MathF.Max(fill / 2, fill - half);
    }

    private IEnumerator Animate(float from, float to, float duration, Action? onComplete)
    {
        for (float elapsed = 0; elapsed < duration && !Core.Util.Approximately(from, to); elapsed += Time.Step)
        {
            SetProgressBarValue(Maths.Lerp(from, to, elapsed / duration));
            yield return null;
        }

        SetProgressBarValue(to);
        onComplete?.Invoke();
    }
}
