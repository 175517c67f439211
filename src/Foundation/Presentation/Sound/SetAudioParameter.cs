namespace Ironvale.Game;

/// <summary>Sets a boolean audio parameter to whether its object is enabled.</summary>
public sealed class SetAudioParameter : Behaviour
{
    public string m_AudioParameterId = "";
    public bool m_reportEnabled = true;

    protected override void WhenEnabled() => Report(true);

    protected override void WhenDisabled() => Report(false);

    private void Report(bool enabled)
    {
        if (m_reportEnabled && !Host.Quitting)
            AudioManager.Instance?.SetParameterBool(m_AudioParameterId, enabled);
    }
}
