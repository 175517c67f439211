namespace Ironvale.Game.UI;

/// <summary>
/// Says for a moment beside the clock which squads have been beaten, and by whom. It is large and red while it is new. For a hero, it appears below the
/// clock, unless the last seconds need the whole field, stays red and is shown longer. Squads that fall while it is shown join those on it.
/// </summary>
public sealed class LossNotice : Behaviour
{
    private const float SECONDS = 2.6f, HERO_SECONDS = 3, FADE_SECONDS = .25f;

    /// <summary>How much longer it stays for each squad after the first, up to so many seconds.</summary>
    private const float SECONDS_FOR_MORE = 1.2f, MOST_SECONDS = 6;

    /// <summary>For so long, it is new, and how much it swells at first.</summary>
    private const float NEW_SECONDS = 1.5f, PULSE_SECONDS = .35f, PULSE = .12f;

    /// <summary>For so long it is large, and how much larger it is then, if there is room. Then it shrinks.</summary>
    private const float LARGE_SECONDS = 1.5f, GROWTH = .55f, SHRINK_SECONDS = .3f;

    /// <summary>In canvas units, between that of a hero and what is above it.</summary>
    private const float GAP = 8;

    private readonly List<UnitSpawningPanel> m_Lost = [];

    /// <summary>Beside the clock.</summary>
    private Vector2 m_Home;

    /// <summary>Seconds for which it is still large.</summary>
    private float m_Large;

    /// <summary>Seconds for which it is still new.</summary>
    private float m_New;

    /// <summary>From 0 at its usual size to 1 when it is large.</summary>
    private float m_Prominence;

    /// <summary>Whether it is below the clock while it is large.</summary>
    private bool m_IsCentral;
    private float m_Left;
    private UnitData? m_Winner;

    [Authored] private Group m_Plate = null!;

    /// <summary>Of the squads that fell last, each in a window of its own.</summary>
    [Authored] private Image[] m_Portraits = [];
    [Authored] private Text m_Text = null!;
    [Authored] private Image m_Background = null!;
    [Authored] private Sprite? m_SquadPlate, m_HeroPlate;

    /// <summary>The clock and the headquarters' bar: the large one leaves them free.</summary>
    [Authored] private RectTransform[] m_Above = [];

    /// <summary>Who struck the last blow: a soldier, of whom the upper part is shown, or what fills the window.</summary>
    [Authored] private Image m_Soldier = null!, m_Square = null!;
    [Authored] private SceneObject m_WinnerWindow = null!;

    /// <summary>Whether it stays, as nobody is left on the field, and the player wonders why.</summary>
    public bool IsHeld { get; set; }

    private RectTransform Rect => (RectTransform)Transform;

    private static bool IsTooLate => VictoryConditions.IsDecided() || ObjectiveBehaviour.IsComplete(VictoryConditions.Objective.HQ);

    /// <param name="card">Of the squad.</param>
    /// <param name="winner">Who struck the last blow; null if that isn't known.</param>
    public void Show(UnitSpawningPanel card, UnitData? winner)
    {
        if (m_Left <= 0)
        {
            m_Lost.Clear();
            m_Prominence = 1;
        }

        m_New = NEW_SECONDS;
        m_Large = LARGE_SECONDS;
        m_Lost.Remove(card);
        m_Lost.Insert(0, card);
        m_IsCentral = m_Lost.Exists(static lost => IsHero(lost) && !lost.IsSpawned()) && !BattleTimer.IsRunningOut();
        m_Winner = winner;
        float seconds = (IsHero(card) ? HERO_SECONDS : SECONDS) + (m_Lost.Count - 1) * SECONDS_FOR_MORE;
        m_Left = MathF.Max(m_Left, MathF.Min(seconds, MOST_SECONDS));
        Write();
    }

    protected override void WhenCreated() => m_Home = Rect.AnchoredPosition;

    protected override void EachFrame()
    {
        if (m_Left <= 0)
            return;

        // It ends early when they land again.
        if (m_Lost.TrueForAll(static card => card.IsSpawned()) || IsTooLate)
            m_Left = MathF.Min(m_Left, FADE_SECONDS);
        else if (m_Lost.RemoveAll(static card => card.IsSpawned()) > 0)
            Write();
        if (!IsHeld || m_Left <= FADE_SECONDS || IsTooLate)
            m_Left -= Time.RealStep;
        m_Plate.Alpha = Maths.Clamp01(m_Left / FADE_SECONDS);
        m_Plate.Object.Active = m_Left > 0;
        m_Large -= Time.RealStep;
        m_New -= Time.RealStep;
        m_Prominence = Maths.MoveTowards(m_Prominence, m_Large > 0 ? 1 : 0, Time.RealStep / SHRINK_SECONDS);
        Place();
        ShowWinner();
    }

    private static bool IsHero(UnitSpawningPanel card) => card.GetUnitData()!.IsLeader();

    private void Write()
    {
        for (int i = 0; i < m_Portraits.Length; i++)
        {
            m_Portraits[i].Transform.Parent!.Object.Active = i < m_Lost.Count;
            if (i < m_Lost.Count)
                m_Portraits[i].Sprite = SpriteLoader.GetImage(m_Lost[i].GetUnitData()!.GetCoreID());
        }

        LocUtil.AssignText(m_Text, m_Lost.Count == 1
            ? LocUtil.Localize("Text_Battle_SquadLost", m_Lost[0].GetUnitData()!.GetTextName())
            : LocUtil.Localize("Text_Battle_SquadsLost", m_Lost.Count));
        Place();
        ShowWinner();
        m_Plate.Object.Active = true;
    }

    private void Place()
    {
        float share = Maths.Smooth(0, 1, m_Prominence), pulse = MathF.Sin(MathF.PI * Maths.Clamp01((NEW_SECONDS - m_New) / PULSE_SECONDS));
        float width = MathF.Min(((RectTransform)m_Plate.Transform).Size.X, Rect.Size.X);
        float growth = m_IsCentral ? GROWTH : MathF.Min(GROWTH, Rect.Size.X / width - 1);
        float size = (1 + growth * share) * (1 + PULSE * pulse);
        Rect.LocalScale = new Vector3(size, size, 1);
        Rect.AnchoredPosition = m_IsCentral ? Vector2.Lerp(m_Home, new Vector2(width * size / 2, -FindDrop()), share) : m_Home;
        m_Background.Sprite = m_New > 0 || m_Lost.Exists(IsHero) ? m_HeroPlate : m_SquadPlate;
    }

    /// <returns>Canvas units from the top of the window to the large one.</returns>
    private float FindDrop()
    {
        float lowest = Display.Height;
        foreach (RectTransform plate in m_Above)
            lowest = plate.Object.ActiveInTree ? MathF.Min(lowest, plate.ScreenRect.Y) : lowest;
        return (Display.Height - lowest) / (Rect.Canvas?.ScaleFactor ?? 1) + GAP;
    }

    /// <summary>The image of a defender is loaded when it is first needed.</summary>
    private void ShowWinner()
    {
        Sprite? image = m_Winner == null ? null : SpriteLoader.GetDefender(m_Winner.m_Name);
        m_Soldier.Sprite = m_Square.Sprite = image;
        m_Square.Object.Active = image?.Size is { } size && size.X == size.Y;
        m_Soldier.Object.Active = !m_Square.Object.Active;
        m_WinnerWindow.Active = image != null;
    }
}
