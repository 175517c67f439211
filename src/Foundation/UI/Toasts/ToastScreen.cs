namespace Ironvale.Game.UI;

/// <summary>Shows toasts one after another, whenever no menu is open.</summary>
public sealed class ToastScreen : Screen
{
    private readonly Queue<ToastData> m_ToastQueue = [];
    private ToastData? m_CurrentToast;

    [Authored] public SimpleToast? MedToast { get; private set; }

    public static ToastScreen? Get() => ScreenManager.Get().GetScreen<ToastScreen>(ScreenType.ToastScreen);

    /// <summary>The toast is dropped if the scene has no toast screen.</summary>
    public static void QueueToast(ToastData data)
    {
        if (Get() is not { } screen)
        {
            Log.Warning($"[ToastScreen] No toast screen for \"{data.title} {data.desc}\"");
            return;
        }

        // Ten cards from the alliance would be announced ten times.
        if (screen.m_ToastQueue.Contains(data))
            return;
        screen.Open();
        screen.m_ToastQueue.Enqueue(data);
    }

    public static void QueueToast(string description) => QueueToast(new ToastData { desc = description });

    /// <summary>Called when the current toast has closed. A second tap during closing must not dismiss the next one.</summary>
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
