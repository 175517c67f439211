/*
 * Copies one button per language on the first opening and keeps them for later ones. A single
 * index addresses m_LanguageCodes, m_Buttons and the alliance's selection, so their order must
 * agree. SelectLanguage only marks a choice, and ButtonOK applies it; whether it goes to the game
 * or to an alliance depends on the settings screen being open at that moment.
 */
namespace Ironvale.Game.UI;

/// <summary>
/// Lists all languages. Opened from the settings, it changes the game's language, which restarts the game; otherwise it selects an
/// alliance's language.
/// </summary>
public sealed class ChooseLanguageScreen : Screen
{
    private readonly List<Button> m_Buttons = [];
    private string[] m_LanguageCodes = [];
    private int m_SelectedLanguage;
    /// <summary>
    /// The choice at opening. ChangeLanguage requests the Login mode only if the final choice
    /// differs.
    /// </summary>
    private int m_InitialLanguage;

    /// <summary>Inactive in the template; cloned for each language.</summary>
    [Authored] public Button? ButtonPrefab { get; private set; }

    private static bool IsForGame => ScreenManager.Get().IsScreenOpen(ScreenType.PlayerProfileWithSettings);

    public void SelectLanguage(int index)
    {
        m_SelectedLanguage = index;
        for (int i = 0; i < m_Buttons.Count; i++)
        {
            m_Buttons[i].Get<Image>()!.Sprite = Sprites.Find(i == index ? "Primary" : "Secondary");
            m_Buttons[i].Object.GetBelow<Text>()!.Color = Skin.Inks[i == index ? Ink.OnAccent : Ink.Text];
        }
    }

    /// <summary>Bound to the button below the languages.</summary>
    public void ButtonOK()
    {
        if (IsForGame)
            ChangeLanguage(m_LanguageCodes[m_SelectedLanguage]);
        else
            AllianceUIManager.Get()?.OnLanguageSelected(m_SelectedLanguage);
        Close();
    }

    protected override void OnOpen()
    {
        // The buttons must exist before SelectLanguage, which colours them.
        if (m_Buttons.Count == 0)
            AddButtons();
        // Without an alliance manager the first language is marked.
        SelectLanguage(IsForGame ? LocUtil.GetCurrentLanguageIndex() : AllianceUIManager.Get()?.GetSelectedLanguage() ?? 0);
        m_InitialLanguage = m_SelectedLanguage;
    }

    private void ChangeLanguage(string code)
    {
        Log.Info($"[ChooseLanguageScreen] Set language to {code}");
        LocUtil.SetLanguage(code);
        PlayerPreferences.SetLanguage(code);
        if (m_SelectedLanguage != m_InitialLanguage)
            Modes.Request(GameMode.Login);
    }

    private void AddButtons()
    {
        m_LanguageCodes = [.. LocUtil.GetLanguageCodes()];
        for (int i = 0; i < m_LanguageCodes.Length; i++)
        {
            // The handlers need their own copy: they would all share i, which ends at the array's
            // length, so with three languages each click would select 3.
            int index = i;
            Button button = World.Copy(ButtonPrefab!, ButtonPrefab!.Transform.Parent);
            button.Object.Active = true;
            LocUtil.LocalizeAndAssignText(button.Object.GetBelow<Text>(), LocUtil.GetLanguageKeyFromCode(m_LanguageCodes[i]));
            button.Clicked.Add(() => SelectLanguage(index));
            m_Buttons.Add(button);
        }
    }
}
