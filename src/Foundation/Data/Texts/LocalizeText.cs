namespace Ironvale.Game;

/// <summary>Localizes the text on the same object, and updates it when the language changes.</summary>
public sealed class LocalizeText : Behaviour
{
    private string m_Key = "";

    [Authored, TextKey]
    public string Key
    {
        get => m_Key;
        set
        {
            m_Key = value;
            if (Object != null && IsRunning)
                Write();
        }
    }

    protected override void WhenEnabled()
    {
        LocUtil.OnLanguageChanged += Write;
        Write();
    }

    protected override void WhenDisabled() => LocUtil.OnLanguageChanged -= Write;

    private void Write()
    {
        if (m_Key.Length > 0 && Get<Text>() is { } text)
            text.Value = LocUtil.Localize(m_Key);
    }
}
