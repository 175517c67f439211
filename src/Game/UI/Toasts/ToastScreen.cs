namespace Ironvale.Game.UI;

/// <summary>Shows short notices one after another, whenever no menu is open.</summary>
public sealed class ToastScreen : Screen
{
    private readonly Queue<ToastData> m_ToastQueue = [];
    private ToastData? m_CurrentToast;

    [Authored] public SimpleToast? MedToast { get; private set; }

    public static ToastScreen? Get() => ScreenManager.Get().GetScreen<ToastScreen>(ScreenType.ToastScreen);

    /// <summary>A notice in a scene without a place for notices is dropped.</summary>
    public static void QueueToast(ToastData data)
    {
        if (Get() is not { } screen)
        {
            Log.Warning($"[ToastScreen] No toast screen for \"{data.title} {data.desc}\"");
            return;
        }

        screen.Open();
        screen.m_ToastQueue.Enqueue(data);
    }

    public static void QueueToast(string description) => QueueToast(new ToastData { desc = description });

    /// <summary>The shown notice has gone. One that is tapped twice as it goes must not take the next along.</summary>
    public void CloseToast()
    {
        if (m_CurrentToast == null)
            return;
        m_CurrentToast = null;
        m_ToastQueue.Dequeue();
    }

    protected override void OnAwake() => MedToast!.Object.Active = false;

    protected override void PostLoadUpdate()
    {
        if (m_CurrentToast != null || m_ToastQueue.Count == 0 || Util.IsAnyMenuOpenOrQueued())
            return;
        m_CurrentToast = m_ToastQueue.Peek();
        MedToast!.OpenToast(m_CurrentToast);
    }
}
