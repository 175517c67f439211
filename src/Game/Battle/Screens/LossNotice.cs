namespace Ironvale.Game.UI;

/// <summary>
/// Says for a moment beside the clock which squads have been beaten, and by whom. It drops in from above the page, flashes and leaves the same way, but it
/// never covers more than the strip between the panels, as it would hide those who still fight. It counts all squads that have been beaten and haven't
/// landed again, as their cards do.
/// </summary>
public sealed class LossNotice : Behaviour
{
    public const float SECONDS = 3;

    /// <summary>For so long, each loss can be read, even if the squad lands again at once.</summary>
    private const float LEAST_SECONDS = .5f;

    /// <summary>How much longer it stays if another squad falls meanwhile.</summary>
    private const float SECONDS_FOR_MORE = 1.2f;

    /// <summary>For so long, it drops in and leaves, from and to so far above its place.</summary>
    private const float DROP_SECONDS = .25f, DROP = 54;

    /// <summary>For so long, it swells with each loss, and how much if there is room.</summary>
    private const float PULSE_SECONDS = .35f, PULSE = .1f;

    /// <summary>For so long, it flashes, and how bright it is at first.</summary>
    private const float FLASH_SECONDS = .6f, BRIGHTEST = .85f;

    /// <summary>Begins with the one that fell last.</summary>
    private readonly List<UnitSpawningPanel> m_Lost = [];

    /// <summary>Seconds since it came in, and since the last squad joined it.</summary>
    private float m_Shown, m_SinceLoss;

    private float m_Left;
    private UnitData? m_Winner;

    [Authored] private RectTransform m_Plate = null!;

    /// <summary>Of the squads that fell last, each in a window of its own.</summary>
    [Authored] private Image[] m_Portraits = [];
    [Authored] private Text m_Text = null!;

    /// <summary>Lies behind the letters, which stay readable.</summary>
    [Authored] private Image m_Flash = null!;

    /// <summary>Who struck the last blow.</summary>
    [Authored] private DefenderPortrait m_WinnerPortrait = null!;
    [Authored] private SceneObject m_WinnerWindow = null!;

    /// <summary>Whether it stays, as nobody is left on the field, and the player wonders why.</summary>
    public bool IsHeld { get; set; }

    private RectTransform Rect => (RectTransform)Transform;

    private static bool IsTooLate => VictoryConditions.IsDecided() || ObjectiveBehaviour.IsComplete(VictoryConditions.Objective.HQ);

    /// <param name="card">Of the squad.</param>
    /// <param name="winner">Who struck the last blow; null if that isn't known.</param>
    public void Show(UnitSpawningPanel card, UnitData? winner)
    {
        bool isNew = m_Left <= 0;
        if (isNew)
            m_Shown = 0;
        m_SinceLoss = 0;
        m_Lost.RemoveAll(lost => lost == card || lost.IsSpawned());
        m_Lost.Insert(0, card);
        m_Winner = winner;
        m_Left = isNew ? SECONDS : SECONDS + SECONDS_FOR_MORE;
        Write();
    }

    protected override void EachFrame()
    {
        if (m_Left <= 0)
            return;

        // It ends early when the squad that it is about lands again.
        bool isRead = m_SinceLoss >= LEAST_SECONDS;
        if (isRead && m_Lost[0].IsSpawned() || IsTooLate)
            m_Left = MathF.Min(m_Left, DROP_SECONDS);
        else if (isRead && m_Lost.RemoveAll(static card => card.IsSpawned()) > 0)
            Write();
        if (!IsHeld || m_Left <= DROP_SECONDS || IsTooLate)
            m_Left -= Time.RealStep;
        m_Plate.Object.Active = m_Left > 0;
        m_Shown += Time.RealStep;
        m_SinceLoss += Time.RealStep;
        Place();
        ShowWinner();
    }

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
        float width = MathF.Min(m_Plate.Size.X, Rect.Size.X);
        float size = MathF.Min(1 + PULSE * MathF.Sin(MathF.PI * Maths.Clamp01(m_SinceLoss / PULSE_SECONDS)), Rect.Size.X / width);
        Rect.LocalScale = new Vector3(size, size, 1);
        m_Flash.Color = m_Flash.Color.WithAlpha(BRIGHTEST * Maths.Clamp01(1 - m_SinceLoss / FLASH_SECONDS));
        float above = 1 - Maths.Clamp01(MathF.Min(m_Shown, m_Left) / DROP_SECONDS);
        Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = DROP * above * above };
    }

    private void ShowWinner() => m_WinnerWindow.Active = m_WinnerPortrait.Show(m_Winner);
}
