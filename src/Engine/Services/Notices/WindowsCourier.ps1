# Shows the notifications of the list $env:NOTICES as they fall due. It ends after the last one, or when the list is deleted.
# Double quotes would not survive the command line.
$ErrorActionPreference = 'Stop'
Add-Type -AssemblyName System.Windows.Forms, System.Drawing

function Read-Notices {
    $file = [IO.File]::Open($env:NOTICES, 'Open', 'Read', 'ReadWrite, Delete')
    try { $text = (New-Object IO.StreamReader $file).ReadToEnd() } finally { $file.Dispose() }
    $text.Trim() -split '\r?\n' | ConvertFrom-Json | Select-Object Title, Text, @{ Name = 'Due'; Expression = { ([DateTime]$_.Utc).ToUniversalTime() } }
}

function Show-Notice($notice) {
    $icon = New-Object System.Windows.Forms.NotifyIcon
    $icon.Icon = [System.Drawing.SystemIcons]::Information
    $icon.Visible = $true
    $icon.ShowBalloonTip(10000, $notice.Title, $notice.Text, 'None')
    Start-Sleep 10
    $icon.Dispose()
}

$shown = [DateTime]::MinValue
while (Test-Path -LiteralPath $env:NOTICES) {
    Start-Sleep 1
    # The game may be writing to the list right now.
    try { $notices = @(Read-Notices | Sort-Object Due) } catch { continue }

    # After the computer has slept, old reminders are useless.
    $now = [DateTime]::UtcNow
    $latest = $notices | Where-Object { $_.Due -gt $shown -and $_.Due -le $now } | Select-Object -Last 1
    $shown = $now
    if ($latest) { Show-Notice $latest }
    if ($notices[-1].Due -le $now) { Remove-Item -LiteralPath $env:NOTICES }
}
