namespace Engine.Interface;

/// <summary>A button that is on or off.</summary>
public class Toggle : Button
{
    private bool _isOn;

    public event Action<bool>? Changed;

    public bool IsOn
    {
        get
        {
            UpdateBindings();
            return _isOn;
        }
        set
        {
            if (_isOn == value)
                return;
            _isOn = value;
            Changed?.Invoke(value);
        }
    }

    public void SetQuietly(bool isOn) => _isOn = isOn;

    private protected override void OnClicked()
    {
        IsOn = !IsOn;
        base.OnClicked();
    }
}
