using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the player's trophies, the progress to the next tier, and the amount at risk from invasions.</summary>
public sealed class ResourceBar_Trophies : ResourceBar
{
    private float m_LossAnimationTimer;
    private bool m_IsHighestTier;

    /// <summary>Covers the trophies that would be lost; optional.</summary>
    [Authored] public RectTransform? BarInvasionLoss { get; private set; }

    protected override bool ShowsMax => base.ShowsMax && !m_IsHighestTier;

    private static int Trophies => PlayerWallet.Get()?.GetTrophies() ?? 0;

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        m_LossAnimationTimer = 0;
        Aim(Trophies, atOnce: true);
        ReadTier();
        Write(Trophies);
        Rest();
    }

    protected override void PostLoadStart() => Picture!.Sprite = SpriteLoader.TrophyIcon ?? Picture.Sprite;

    protected override void PostLoadUpdate()
    {
        if (!Faked && Trophies != ReadAmount)
            Aim(Trophies);
        ReadTier();
        CanAnimateFill = MayAnimate;
        if (Amount == ReadAmount)
            Rest();
        base.PostLoadUpdate();
        ShowInvasionLoss();
        if (ReadAmount >= MaxAmount && BarBip.Exists() && TakeFullBump())
            ScreenManager.Get().EnqueueScreen(ScreenType.PlayerProgression, new PlayerProgressionPopupData(ProgressionType.TierUp));
    }

    /// <summary>The bar leads from 0 to the next tier, as its number does; in the highest one it stays full, beyond the tier's own threshold.</summary>
    private void ReadTier()
    {
        int tier = PlayerWallet.Get()?.GetPvPTier() ?? 0;
        PvpRankDB ranks = PvpRankDB.Instance;
        if (ranks.Get(tier) is not { } rank)
            return;
        PvPRank? next = ranks.Get(tier + 1);
        m_IsHighestTier = next == null;
        MaxAmount = (next ?? rank).m_VPUnlocked;
    }

    private void ShowInvasionLoss()
    {
        if (!BarInvasionLoss.Exists())
            return;
        long invasion = Amount + Math.Abs(PlayerWallet.Get()?.GetPendingInvasionTrophyLoss() ?? 0);
        float share = 0;
        if (Amount == ReadAmount)
        {
            m_LossAnimationTimer += Time.Step;
            share = Maths.Lerp(
                MathF.Min(1, ShareOf(invasion)), MathF.Max(0, ShareOf(Amount)), Duration > 0 ? Maths.Clamp01(m_LossAnimationTimer / Duration) : 1);
        }

        BarInvasionLoss.AnchorMax = BarInvasionLoss.AnchorMax with { X = share };
    }
}
