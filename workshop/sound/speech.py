"""Speaks texts: festival reads them, a statistical voice gives spectra and pitch, vocoder.py makes the sound."""
import re, subprocess
from pathlib import Path
import numpy as np
from scipy.io import wavfile
import vocoder

VOICE = '/usr/share/festival/voices/us/cmu_us_slt_arctic_hts/hts/cmu_us_slt_arctic_hts.htsvoice'
RATE, HOP, ALPHA = 32000, 160, 0.45
HELD = 'aa ae ah ao eh ih uh f l m n r s sh th v z'.split()       # sounds that a teacher can draw out


def syllables(phones):
    """'z iy1 . d ae z' as festival's list of syllables."""
    parts = [p.split() for p in phones.split('.')]
    return ' '.join('((%s) %d)' % (' '.join(re.sub(r'\d', '', x) for x in p), any(x.endswith('1') for x in p)) for p in parts)


def read_aloud(texts, lexicon, folder):
    """Writes folder/N.lab, the reading of each text. Words in [brackets] are phones; lexicon has words that are read otherwise."""
    entries = {word.lower(): phones for word, phones in lexicon.items()}
    def named(match):
        return entries_of.setdefault(match[1], 'zaq' + ''.join(chr(97 + int(d)) for d in '%03d' % len(entries_of)) + 'a')
    entries_of = {}
    plain = [re.sub(r'\[([^]]*)\]', named, t) for t in texts]
    entries.update({word: phones for phones, word in entries_of.items()})
    script = ['(voice_cmu_us_slt_arctic_hts)', '(set! phrase_cart_tree simple_phrase_cart_tree)']     # pauses where commas are
    script += [f'''(lex.add.entry '("{w}" nil ({syllables(p)})))''' for w, p in entries.items()]
    script += ['''(define (lab file text)
  (let ((u (eval (list 'Utterance 'Text text))) (fd (fopen file "w")))
    (utt.synth u)
    (mapcar (lambda (l) (format fd "%s" l)) (hts_dump_feats_string_list u hts_feats_list))
    (fclose fd)))''']
    script += ['(lab "%s/%d.lab" "%s")' % (folder, i, t.replace('"', '')) for i, t in enumerate(plain)]
    (folder / 'read.scm').write_text('\n'.join(script))
    subprocess.run(['festival', '-b', str(folder / 'read.scm')], check=True)


def phones(lab):
    """(phone, first row, end row) from a label file with times."""
    found = []
    for line in lab.read_text().splitlines():
        start, end, label = line.split()
        found.append((re.search(r'-(\w+)\+', label)[1], int(start) // 50000, int(end) // 50000))
    return found


def held(spoken, seconds):
    """Rows to speak, as fractions, so that a sound that stands alone lasts; and which of them need a hum of their own."""
    rows, hums = [], []
    for i, (phone, start, end) in enumerate(spoken):
        alone = 0 < i < len(spoken) - 1 and spoken[i - 1][0] == spoken[i + 1][0] == 'pau'
        count = max(end - start, int(seconds * RATE / HOP) if alone and phone in HELD else 0)
        third = (end - start) // 3
        rows += [*range(start, start + third), *np.linspace(start + third, end - third - 1, count - 2 * third), *range(end - third, end)]
        hums += [alone and phone in 'vz'] * count
    return np.array(rows), np.array(hums)


def keep_humming(hz, spoken):
    """The voice drops out in many a z and v between vowels: lets it run on."""
    voiced = np.flatnonzero(hz)
    for (phone, start, end), (after, _, _) in zip(spoken, spoken[1:]):
        if phone in ('z', 'v', 'dh', 'zh') and after != 'pau':
            hz[start:end] = np.interp(np.arange(start, end), voiced, hz[voiced])


def statistical(lab, speed, semitones, liveliness, size, breath=0.0):
    timed, spectra, pitch = (lab.with_suffix(x) for x in ('.times', '.mgc', '.lf0'))
    subprocess.run(['hts_engine', '-m', VOICE, '-r', str(speed), '-fm', str(semitones), '-jf', str(liveliness),
                    '-om', str(spectra), '-of', str(pitch), '-od', str(timed), str(lab)], check=True)
    cepstra = np.fromfile(spectra, 'f4').reshape(-1, 45).astype(float)
    pitch = np.fromfile(pitch, 'f4').astype(float)
    hz = np.where(pitch > 0, np.exp(np.maximum(pitch, 0)), 0)
    keep_humming(hz, phones(timed))
    rows, hums = held(phones(timed), 0.42)
    i = np.floor(rows).astype(int)
    f = (rows - i)[:, None]
    cepstra = cepstra[i] * (1 - f) + cepstra[np.minimum(i + 1, len(cepstra) - 1)] * f
    hz = hz[np.round(rows).astype(int)]
    if hums.any():      # a lone z or v comes out as s or f
        cepstra[hums] += vocoder.shelf(ALPHA, RATE, 500, 16)
        hz[hums] = np.linspace(1.02, 0.95, hums.sum()) * np.median(hz[hz > 0])
    return vocoder.speak(cepstra, hz, RATE, HOP, ALPHA, size, breath), RATE


def recorded(text, lexicon, folder, speed):
    """The man's voice, cut together from recordings."""
    folder.mkdir()
    extra = folder / 'man.lex'
    extra.write_text(''.join(f'"{word}" nil : {phones.replace(" .", "")}\n' for word, phones in lexicon.items()))
    wav = folder / 'man.wav'
    subprocess.run(['flite', '-voice', 'rms', '-add_lex', str(extra), '--setf', f'duration_stretch={1 / speed}', '-t', text, '-o', str(wav)], check=True)
    rate, x = wavfile.read(wav)
    return x / 32768, rate
