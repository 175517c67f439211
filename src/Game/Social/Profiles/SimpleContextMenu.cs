using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A name plate beside a row that leads to that player's profile. It closes on the next click, with Escape, or by itself.</summary>
public class SimpleContextMenu : Behaviour
{
    public const float TOOLTIP_DURATION = 5;

    /// <summary>Pixels that stay free at the side of the window.</summary>
    private const float MARGIN = 30;

    [Authored] private RectTransform? m_BG;
    [Authored] private Text m_NameDisplay = null!;
    private string? m_PlayerId;
    private int m_Faction = -1;
    private float m_Timer;

    /// <summary>The menu receives the back key before the page below it.</summary>
    public override int Order => -1;

    private bool IsZooping => Get<UIZoopAnimation>()?.IsZooping() == true;

    private RectTransform Rect => (RectTransform)Transform;

    /// <param name="faction">As the server numbers it.</param>
    public static void OpenProfile(string player, int faction)
    {
        ScreenManager screens = ScreenManager.Get();
        screens.CloseScreen(ScreenType.AllianceInfo);
        screens.CloseScreen(ScreenType.PlayerProfileWithSettings);
        (screens.InstantiateScreen(ScreenType.PlayerProfileWithSettings) as PlayerProfileBase)?.Init(player, faction);
        screens.OpenScreen(ScreenType.PlayerProfileWithSettings);
    }

    public bool IsOpen() => IsRunning;

    /// <param name="trans">The row; null opens the menu at the pointer.</param>
    /// <param name="left">The preferred side of the row.</param>
    public virtual void OpenMenu(string? player, int faction, string playerName, RectTransform? trans, bool left)
    {
        if (player == m_PlayerId)
        {
            m_Timer = TOOLTIP_DURATION + .1f;
            return;
        }

        UIZoopAnimation.StartZoop(Object, true);
        m_PlayerId = player;
        m_Faction = faction;
        m_Timer = 0;
        m_NameDisplay.Value = playerName;
        Place(trans?.ScreenRect ?? new Rect(Pointer.Position.X, Pointer.Position.Y, 0, 0), left);
    }

    public virtual void CloseTooltip()
    {
        if (!IsZooping)
            UIZoopAnimation.StartZoop(Object, false);
    }

    public void ClickProfile()
    {
        if (m_PlayerId is not { } player)
            return;
        OpenProfile(player, m_Faction);
        CloseTooltip();
    }

    protected override void EachFrame()
    {
        m_Timer += Time.Step;
        if (IsZooping)
            Keys.PostponeBack();
        else if ((Pointer.Down && !Rect.ScreenRect.Contains(Pointer.Position)) || Keys.ConsumeBack() || m_Timer > TOOLTIP_DURATION)
            CloseTooltip();
    }

    protected override void WhenDisabled()
    {
        m_PlayerId = null;
        m_Faction = -1;
    }

    private void Place(Rect row, bool left)
    {
        float scale = Rect.Canvas?.ScaleFactor ?? 1;
        Vector2 size = Rect.Size;
        bool fits = left ? row.X - (size.X * scale) > MARGIN : row.Right + (size.X * scale) <= Display.Width - MARGIN;
        bool opensLeft = left == fits;
        m_BG?.LocalScale = new Vector3(opensLeft ? 1 : -1, 1, 1);
        Rect.AnchorMin = Rect.AnchorMax = Vector2.Zero;
        Rect.Pivot = new Vector2(opensLeft ? 1 : 0, .5f);
        Vector2 point = new Vector2(opensLeft ? row.X : row.Right, row.Center.Y) / scale;
        Vector2 window = new Vector2(Display.Width, Display.Height) / scale;
        Rect.AnchoredPosition = Vector2.Clamp(point, size * Rect.Pivot, window - (size * (Vector2.One - Rect.Pivot)));
    }
}
