using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The counter, the bars and the icons that fly to them.</summary>
public sealed partial class ActionPoints
{
    /// <summary>How long the bar still shows what has been spent, and how fast that then drains, in bar lengths per second.</summary>
    private const float SPENT_SECONDS = .35f, DRAIN_RATE = .5f;

    [Authored] private Sprite? m_ActionPointSprite;
    [Authored] private Text? m_ActionPointCounter;
    [Authored] private Text? m_ActionPointMax;

    /// <summary>Glows around the counter after a card was refused.</summary>
    [Authored] private Group? m_ShortageRim;

    /// <summary>What has been paid or gained, which rises from the counter.</summary>
    [Authored] private RisingFigure? m_ChangeFigure;

    /// <summary>Shows the budget and the pending points.</summary>
    [Authored] private Image? m_ActionProgressFill;

    /// <summary>Shows the whole points, as the counter does.</summary>
    [Authored] private Image? m_ActionProgressWholeFill;

    /// <summary>Its tint while all squads are on the field, so that the points are saved for the next one.</summary>
    [Authored] private Color m_SavedTint = Color.White;

    /// <summary>Below it, in another colour: what has just been spent.</summary>
    [Authored] private Image? m_SpentFill;

    /// <summary>Shines while further points would be lost, although a squad could land.</summary>
    [Authored] private UIPulse? m_FullGlow;

    [Authored] private RectTransform? m_NotchPrefab;
    [Authored] private RectTransform? m_NotchContainer;
    [Authored] private UIBipAnimation? m_IconBip;
    [Authored] private ParticleSystem? m_CollectParticle;

    private const float SHORTAGE_SECONDS = .9f;

    private int m_ShownPoints = -1;
    private float m_ShortageTimer;
    private float m_SpentTimer;

    /// <summary>Prepares the icon to pulse once for each arriving point.</summary>
    public void StartValueAnimation(int count)
    {
        if (m_IconBip == null)
            return;
        m_IconBip.Iterations = count;
        m_IconBip.BipDegredation = (m_IconBip.Transform.LocalScale.X - m_IconBip.Scale) / Math.Max(1, count);
    }

    public void PlayCollectParticle()
    {
        if (m_CollectParticle == null)
            return;
        m_CollectParticle.Object.Active = true;
        m_CollectParticle.StopAndClear();
        m_CollectParticle.Play();
    }

    /// <summary>Awards points; each counts once its icon has flown from the location to the one beside the number.</summary>
    public void GenerateAP(int points, Transform location)
    {
        StartValueAnimation(points);
        if (WorldUINotificationManager.Get() is not { } notifications || m_IconBip?.Transform is not RectTransform icon)
            return;
        m_FlyingPoints += points;
        notifications.SpawnIconExplosion3D(location, icon, m_ActionPointSprite, points, AddAP, PlayCollectParticle);
    }

    /// <summary>A card was refused because the budget is too small: the counter throbs in a red frame.</summary>
    public void ShowShortage()
    {
        m_ShortageTimer = SHORTAGE_SECONDS;
        m_IconBip?.BipEvent();
    }

    /// <summary>Placed by their anchors, so that they follow the bar when the window is resized.</summary>
    private void PlaceNotches()
    {
        if (m_NotchPrefab == null)
            return;
        for (int i = 1; i < m_MaxActionPoints; i++)
        {
            RectTransform notch = World.Copy(m_NotchPrefab, m_NotchContainer);
            float share = (float)i / m_MaxActionPoints;
            notch.AnchorMin = notch.AnchorMin with { X = share };
            notch.AnchorMax = notch.AnchorMax with { X = share };
            notch.AnchoredPosition = notch.AnchoredPosition with { X = 0 };
        }

        m_NotchPrefab.Object.Active = false;
    }

    private void InitializeDisplay()
    {
        m_ActionPointMax?.Value = $"/{m_MaxActionPoints}";
    }

    private static bool HasCard(Predicate<UnitSpawningPanel> isMeant)
    {
        foreach (APBasePanel? panel in ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD)?.GetPanels() ?? [])
        {
            if (panel is UnitSpawningPanel card && isMeant(card))
                return true;
        }

        return false;
    }

    private void UpdateDisplay()
    {
        m_ShortageTimer = MathF.Max(m_ShortageTimer - Time.Step, 0);
        bool isSaving = !HasCard(static card => card.GetUnitData() != null && !card.IsSpawned());
        m_ActionPointCounter?.Color = m_ShortageTimer > 0 ? Prices.NotEnoughRed : isSaving ? Skin.Inks.Muted : Skin.Inks.Text;
        m_ActionProgressWholeFill?.Color = isSaving ? m_SavedTint : Color.White;
        m_ShortageRim?.Alpha = Maths.Clamp01(2 * m_ShortageTimer / SHORTAGE_SECONDS);
        int points = GetActionPoints();
        if (points != m_ShownPoints)
            m_ActionPointCounter?.Value = $"{points}";
        m_ShownPoints = points;
        m_FullGlow?.SetPulsing(points >= m_MaxActionPoints && HasCard(static card => card.CanDo()));
        m_ActionProgressFill?.Amount = (m_ActionPoints + m_NewPoints) / m_MaxActionPoints;
        m_ActionProgressWholeFill?.Amount = (float)points / m_MaxActionPoints;
        UpdateSpent();
    }

    /// <summary>The number and the bar change at once; only this part lags behind.</summary>
    private void UpdateSpent()
    {
        if (m_SpentFill is not { } spent || m_ActionProgressWholeFill is not { } owned)
            return;
        m_SpentTimer = spent.Amount > owned.Amount ? m_SpentTimer + Time.RealStep : 0;
        if (spent.Amount <= owned.Amount)
            spent.Amount = owned.Amount;
        else if (m_SpentTimer > SPENT_SECONDS)
            spent.Amount = MathF.Max(spent.Amount - (DRAIN_RATE * Time.RealStep), owned.Amount);
    }
}
