using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The counter, the bars and the icons that fly to them.</summary>
public sealed partial class ActionPoints
{
    /// <summary>Speed of the smooth bar, in bar lengths per second.</summary>
    [Authored] private float m_FillRate = 0.15f;

    [Authored] private Sprite? m_ActionPointSprite;
    [Authored] private Text? m_ActionPointCounter;
    [Authored] private Text? m_ActionPointMax;

    /// <summary>Flies off from the counter.</summary>
    [Authored] private Text? m_NewActionPointCounter;

    /// <summary>Shows the budget and the pending points.</summary>
    [Authored] private Image? m_ActionProgressFill;

    /// <summary>Follows the whole points.</summary>
    [Authored] private Image? m_ActionProgressSmoothFill;

    /// <summary>Shines while further points would be lost, although a squad could land.</summary>
    [Authored] private UIPulse? m_FullGlow;

    [Authored] private RectTransform? m_NotchPrefab;
    [Authored] private RectTransform? m_NotchContainer;
    [Authored] private UIBipAnimation? m_IconBip;
    [Authored] private ParticleSystem? m_CollectParticle;

    /// <summary>Seconds for which the counter shows what has arrived or was paid, and how far that rises, in canvas units.</summary>
    private const float CHANGE_SECONDS = 1.1f, CHANGE_RISE = 26;

    private const float SHORTAGE_SECONDS = .9f;

    private int m_ShownPoints = -1;
    private float m_ShortageTimer;
    private int m_Change;
    private float m_ChangeTimer;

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

    /// <summary>A card was refused because the budget is too small: the counter throbs in red.</summary>
    public void ShowShortage()
    {
        m_ShortageTimer = SHORTAGE_SECONDS;
        m_IconBip?.BipEvent();
    }

    /// <summary>Points that arrive together are added up.</summary>
    private void ShowChange(int points)
    {
        m_Change = m_ChangeTimer > 0 && Math.Sign(m_Change) == Math.Sign(points) ? m_Change + points : points;
        m_ChangeTimer = CHANGE_SECONDS;
        m_NewActionPointCounter?.Value = $"{m_Change:+0;−0}";
        m_NewActionPointCounter?.Object.Active = true;
    }

    private void UpdateChange()
    {
        if (m_ChangeTimer <= 0)
            return;
        m_ChangeTimer -= Time.RealStep;
        if (m_NewActionPointCounter is not { } change)
            return;
        change.Object.Active = m_ChangeTimer > 0;
        float left = Maths.Clamp01(m_ChangeTimer / CHANGE_SECONDS);
        change.Rect.Pivot = new Vector2(0, -CHANGE_RISE * (1 - left * left) / change.Rect.Size.Y);
        change.Get<Group>()?.Alpha = Maths.Clamp01(3 * left);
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
        m_NewActionPointCounter?.Object.Active = false;
        m_ActionPointMax?.Value = $"/{m_MaxActionPoints}";
        m_ActionProgressSmoothFill?.Amount = m_ActionPoints / m_MaxActionPoints;
    }

    private static bool CanDeploy()
    {
        foreach (APBasePanel? panel in ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD)?.GetPanels() ?? [])
        {
            if (panel is UnitSpawningPanel card && card.CanDo())
                return true;
        }

        return false;
    }

    private void UpdateDisplay()
    {
        UpdateChange();
        m_ShortageTimer = MathF.Max(m_ShortageTimer - Time.Step, 0);
        m_ActionPointCounter?.Color = m_ShortageTimer > 0 ? Prices.NotEnoughRed : Skin.Inks.Text;
        int points = GetActionPoints();
        if (points != m_ShownPoints)
            m_ActionPointCounter?.Value = $"{points}";
        m_ShownPoints = points;
        m_FullGlow?.SetPulsing(points >= m_MaxActionPoints && CanDeploy());
        m_ActionProgressFill?.Amount = (m_ActionPoints + m_NewPoints) / m_MaxActionPoints;
        if (m_ActionProgressSmoothFill is { } bar)
            bar.Amount = Maths.MoveTowards(bar.Amount, (float)points / m_MaxActionPoints, m_FillRate * Time.Step);
    }
}
