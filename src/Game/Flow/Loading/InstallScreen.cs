/*
 * Shows an initial text and then a story in pages, typed letter by letter, with a painting for
 * each page. EachFrame picks one of three phases: a blinking cursor while the first page has no
 * text, a minimum time for the initial text, then the pages. The buttons and the automatic paging
 * both change pages through Turn, which prepares the text, timer and painting for ShowStory.
 * LoadingScreen controls it through ILoadingScreenController: Hide only offers the end button, and
 * IsHideComplete stays false until ButtonDestroy is called.
 */
namespace Ironvale.Game;

/// <summary>Tells the story of the islands while the game installs its content for the first time.</summary>
public sealed class InstallScreen : Behaviour, ILoadingScreenController
{
    private const float ANIMATION_INTERVAL = 0.25f;
    private const float LETTERS_PER_SECOND = 150;

    private int m_Index;
    private float m_InitialTimer = -1;
    private float m_Timer = -1;
    private float m_AnimationTimer = ANIMATION_INTERVAL;
    private float m_DueLetters;
    private bool m_IsDone;

    /// <summary>Ends the story; shown once everything is installed.</summary>
    [Authored] public Button? DestroyButton { get; private set; }
    [Authored] public Button? ForwardButton { get; private set; }
    [Authored] public Button? BackButton { get; private set; }

    /// <summary>Pulse to show in which direction the story continues.</summary>
    [Authored] public UIPulse? ForwardButtonPulse { get; private set; }
    [Authored] public UIPulse? BackButtonPulse { get; private set; }
    [Authored] public Text? StoryText { get; private set; }
    [Authored] public Text? PipsText { get; private set; }
    [Authored] public Image? Painting { get; private set; }
    [Authored, TextKey(Arguments = 1)] public string InitialString { get; private set; } = "";
    [Authored] public float InitialStringMinDuration { get; private set; } = 1;
    [Authored, TextKey(Arguments = 1)] public string[] StoryStrings { get; private set; } = [];

    /// <summary>One for each page.</summary>
    [Authored] public Sprite[] Paintings { get; private set; } = [];

    /// <summary>Seconds per page; 0 disables automatic paging.</summary>
    [Authored] public float TimeOut { get; private set; } = 20;

    public void Hide() => DestroyButton?.Object.Active = true;

    public bool IsHideComplete() => m_IsDone;

    /// <summary>Bound to the button that ends the story, which is told only once.</summary>
    public void ButtonDestroy()
    {
        m_IsDone = true;
        LoadingScreen.SkipStory();
    }

    public void ButtonNext() => Turn(1);

    public void ButtonBack() => Turn(-1);

    protected override void WhenCreated()
    {
        DestroyButton?.Object.Active = false;
        StoryText!.Value = LocUtil.Localize(InitialString);
        m_InitialTimer = InitialStringMinDuration;
        m_Timer = TimeOut;
        ShowPages(false);
    }

    protected override void EachFrame()
    {
        // StoryStrings needs at least one key, because the first is read here in each frame and
        // Turn divides by the length.
        if (!LocUtil.KeyExists(StoryStrings[0]))
            BlinkCursor();
        else if (m_InitialTimer > 0)
            WaitForStory();
        else
            ShowStory();
    }

    private void BlinkCursor()
    {
        m_AnimationTimer -= Time.RealStep;
        if (m_AnimationTimer >= 0)
            return;
        m_AnimationTimer = ANIMATION_INTERVAL;
        // The text on screen holds the state of the cursor: if it ends with an underscore, the new
        // one has none, and the other way round.
        StoryText!.Value = LocUtil.Localize(InitialString) + (StoryText.Value.EndsWith('_') ? "" : "_");
    }

    private void WaitForStory()
    {
        m_InitialTimer -= Time.RealStep;
        if (m_InitialTimer > 0)
            return;
        ShowPages(true);
        // Turning by zero pages stays on the current page but clears the initial text, whose
        // letters ShowStory would otherwise count as part of the page.
        Turn(0);
    }

    private void ShowStory()
    {
        string page = LocUtil.Localize(StoryStrings[m_Index]);
        // The length of the visible text is the only record of how far the page has been typed.
        int shown = StoryText!.Value.Length;
        if (shown < page.Length)
        {
            // The fraction of a letter is carried over to the next frame. At 60 frames a second
            // 2.5 letters fall due each time, so two appear, then three; without the carry it
            // would be two every time.
            m_DueLetters += Time.RealStep * LETTERS_PER_SECOND;
            int letters = (int)m_DueLetters;
            m_DueLetters -= letters;
            StoryText.Value = page[..Math.Min(page.Length, shown + letters)];
        }
        else if (TimeOut > 0 && (m_Timer -= Time.RealStep) < 0)
        {
            // The timer only runs while the page is complete, so the reader has the full TimeOut
            // after the last letter.
            ButtonNext();
        }
    }

    private void Turn(int pages)
    {
        // Wraps at both ends. The added length keeps the sum from going negative: with five pages,
        // one back from page 0 is (0 - 1 + 5) % 5 = 4.
        m_Index = (m_Index + pages + StoryStrings.Length) % StoryStrings.Length;
        StoryText!.Value = "";
        m_Timer = TimeOut;
        // If there is a painting to fill, Paintings must have an entry for each story page.
        Painting?.Sprite = Paintings[m_Index];
        UpdatePips();
    }

    private void ShowPages(bool visible)
    {
        PipsText!.Object.Active = visible;
        ForwardButton?.Object.Active = visible;
        BackButton?.Object.Active = visible;
    }

    private void UpdatePips()
    {
        PipsText!.Value = string.Join(' ', StoryStrings.Select((_, page) => page == m_Index ? '●' : '○'));
        // Paging wraps, but a button stops pulsing where the story has no further page in its
        // direction.
        BackButtonPulse?.SetPulsing(m_Index > 0);
        ForwardButtonPulse?.SetPulsing(m_Index < StoryStrings.Length - 1);
    }
}
